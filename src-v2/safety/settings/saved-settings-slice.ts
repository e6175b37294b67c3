/*
 * Keeps the last loaded emergency settings in the store and registers them to be saved. The
 * settings query fills the slice through its one action, and the selector gives them back, or
 * undefined before there are any.
 */
import { createSlice, type WithSlice } from '@reduxjs/toolkit';
import { readAnswer } from '@/api/codec/read-answer';
import { decodeEmergencySettingsRes, type EmergencySettingsRes } from '@/api/entities/rider/safety';
import { fieldSetters } from '@/app/store/field-setters';
import { type AppState, addSlice } from '@/app/store/store';

interface SavedSettings {
  settings?: EmergencySettingsRes;
}

/** The emergency settings as they were last loaded: an SOS needs them also without a network. */
const savedSettingsSlice = createSlice({
  name: 'emergencySettings',
  initialState: { settings: undefined } as SavedSettings,
  reducers: fieldSetters<SavedSettings>()({ keepEmergencySettings: 'settings' }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof savedSettingsSlice> {}
}
// The check puts a saved value through the same decoder as a server answer, so settings the
// decoder can't read don't pass.
addSlice(savedSettingsSlice, {
  saved: { version: 1, checks: { settings: saved => readAnswer(decodeEmergencySettingsRes, saved).ok } },
  vital: 'all',
});

export const { keepEmergencySettings } = savedSettingsSlice.actions;

export const selectEmergencySettings = (state: AppState) => state.emergencySettings.settings;
