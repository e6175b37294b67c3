import { quietly } from '@/app/async/quietly';
import { locationService } from '@/platform/location/location-service';

// Android runs this without any screen when the app was closed while the rider's position is shared.
locationService.onPosition(position =>
  quietly('The location task failed:', async () =>
    (await import('@/safety/sharing/location-task')).runLocationTask(position),
  ),
);
