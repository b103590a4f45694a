#pragma once

#include <cstdint>

// What the Java side of the app calls when an answer is there, on whatever thread it likes. Each call copies
// what it is given and goes on on the engine thread.

struct JavaEnvironment;
struct JavaObject;

// The functions that Java hands to native code stand in one table; these two are needed.
struct JavaFunctions {
  void* others[169];
  const char* (*getText)(JavaEnvironment*, JavaObject* text, uint8_t* isCopy);
  void (*releaseText)(JavaEnvironment*, JavaObject* text, const char* characters);
};

struct JavaEnvironment {
  const JavaFunctions* functions;
};

extern "C" {
void Java_com_tov_iab_TovActivity_NativeGoogleGamePlayerId(JavaEnvironment*, JavaObject*, JavaObject* id);
void Java_com_tov_iab_TovActivity_NativeInAppReviewCB(JavaEnvironment*, JavaObject*, int32_t result);
void Java_com_tov_iab_TovActivity_NativeGoogleAdsInitCB(JavaEnvironment*, JavaObject*);
void Java_com_tov_iab_TovActivity_NativeGoogleAdsRewardCB(JavaEnvironment*, JavaObject*, int32_t result);
void Java_com_tov_iab_TovActivity_NativeAdsId(JavaEnvironment*, JavaObject*, JavaObject* id);
void Java_com_tov_iab_TovActivity_NativeReceiveDeepLinkParam(JavaEnvironment*, JavaObject*, JavaObject* text);
}
