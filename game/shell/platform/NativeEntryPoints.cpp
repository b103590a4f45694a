/*
 * Brings answers from the Java side over to the engine. Each entry point turns what it gets into
 * plain C++ values while the call still lasts, and posts a function that hands them to
 * TovGooglePlay, TovGoogleRewardAds or TovNative.
 */
#include "game/shell/platform/NativeEntryPoints.h"

#include "engine/app/Engine.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/shell/platform/TovNative.h"

namespace {

std::string copy(JavaEnvironment* environment, JavaObject* text) {
  // A null text, or one whose characters can't be had, becomes "".
  const char* characters = text ? environment->functions->getText(environment, text, nullptr) : nullptr;
  if (!characters) return "";
  std::string copied = characters;
  // The characters may not be used after this, so they are copied first.
  environment->functions->releaseText(environment, text, characters);
  return copied;
}

}  // namespace

void Java_com_tov_iab_TovActivity_NativeGoogleGamePlayerId(JavaEnvironment* environment, JavaObject*,
                                                           JavaObject* id) {
  // The copy is made while the lambda is built, still on the caller's thread, because the Java
  // object may be gone when the lambda runs. An empty id counts as a failed login.
  Engine::post([id = copy(environment, id)] { TovGooglePlay::CBReceiveLogin(!id.empty(), id); });
}

void Java_com_tov_iab_TovActivity_NativeInAppReviewCB(JavaEnvironment*, JavaObject*, int32_t result) {
  Engine::post([result] { TovGooglePlay::CBReceiveInAppReview(TovGooglePlay::RESULT(result)); });
}

void Java_com_tov_iab_TovActivity_NativeGoogleAdsInitCB(JavaEnvironment*, JavaObject*) {
  Engine::post(TovGoogleRewardAds::CBReceiveAdsInit);
}

void Java_com_tov_iab_TovActivity_NativeGoogleAdsRewardCB(JavaEnvironment*, JavaObject*, int32_t result) {
  // The number is cast without a check, so both sides must number the results alike.
  Engine::post([result] { TovGoogleRewardAds::CBReceiveAdsReward(ADS_RESULT(result)); });
}

void Java_com_tov_iab_TovActivity_NativeAdsId(JavaEnvironment* environment, JavaObject*, JavaObject* id) {
  Engine::post([id = copy(environment, id)] { TovNative::CBReceiveAdsId(id); });
}

void Java_com_tov_iab_TovActivity_NativeReceiveDeepLinkParam(JavaEnvironment* environment, JavaObject*,
                                                             JavaObject* text) {
  Engine::post([text = copy(environment, text)] { TovNative::CBReceiveDeepLink(text); });
}
