/*
 * Opens and posts to the social network through the phone's side, while pictures of the screen are
 * made by the engine itself.
 */
#include "game/shell/platform/TovShareSNS.h"

#include "engine/nodes/Snapshot.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/platform/TovActivity.h"

void TovShareSNS::OpenFacebookPage(const std::string& page) {
  TovActivity::call("OpenFacebookPage", page);
}

void TovShareSNS::PostFacebook(const std::string& title, const std::string& text, const std::string& link) {
  TovActivity::call("PostFacebook", title, text, link);
}

void TovShareSNS::CaptureScreen(Size size) {
  // Without a running scene no picture is taken, and the caller isn't told.
  Scene* scene = UtilsScene::getRunningScene();
  if (scene) Snapshot::create(scene, size)->save("capture", nullptr);
}
