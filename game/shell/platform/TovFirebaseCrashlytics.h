/*
 * Asks the SDK for its instance and hands that pointer on.
 */
#pragma once

#include "game/shell/platform/CrashlyticsSdk.h"

// Starts the crash reports.
class TovFirebaseCrashlytics {
 public:
  static CrashlyticsSdk* InitFirebaseCrashlytics() { return CrashlyticsSdk::getInstance(); }
};
