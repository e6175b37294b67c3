import { defineTexts } from '@/i18n/define-texts';

export const serviceTexts = defineTexts({
  New: 'New',
  OurServices: 'Our services',
  AllServices: 'All services',
  ViewAll: 'View all',
  MoreServicesCount: '{0} services',
  ServiceTagImage: 'service tag image',
});
