#pragma once

#include <bitset>
#include <string>
#include <vector>

#include "game/shell/BaseScene.h"
#include "game/shell/account/E_BAN_TYPE.h"
#include "game/shell/start/StartRequests.h"

class CText;

// Shows the title picture while the game loads, and then starts it. Every start and restart comes through
// here, and begins with fresh managers.
//
// Loading is a list of jobs. The steps run one after the other: each ends by calling `finishStep`, at once or
// when its reply has come. After the login all features ask the server for their state at the same time.
class IntroScene : public BaseScene {
 public:
  static IntroScene* create() { return make<IntroScene>(); }
  void onEnterTransitionDidFinish() override;

  // How many jobs are done, and how many there are.
  int checkFinishJob() const { return static_cast<int>(_jobs.count()); }
  static constexpr int checkFinishJobTotal() { return jobCount; }

 private:
  enum Job {
    // The steps.
    jobLoadLocal,
    jobServerSelect,
    jobTables,
    jobStory,
    jobAgreement,
    jobMaintenance,
    jobVersion,
    jobEvents,
    jobLogin,
    jobBan,
    jobCloudLoad,
    jobContents,
    jobAdsTime,
    // Asked for together with the login.
    jobServerTime,
    // One job for each feature that is asked follows from here.
    jobFirstFeature,
  };
  static constexpr int jobCount = jobFirstFeature + startRequests::featureCount;

  using Request = void (IntroScene::*)();
  enum class Message { PROGRESS = 1, OFFLINE_REWARD = 2 };

  // --- The screen, and the end of the wait (IntroScene.cpp) ---------------------------------------------
  void initVar();
  void initUi();
  void uiMessage();
  void drawMessage(Message type);
  // Lets a developer choose among the servers that the settings name, or type an address.
  void uiUrlSelect();
  // Says that the server can't be reached; its button tries again. Requests that fail together share a box.
  void showRetry(Request request);

  // Shows how many jobs are done, and starts the game when all are. A guest may be stronger at home, so he
  // chooses where the time away is paid.
  void timeSchedule();
  void payTimeAway();
  void callbackOffline();
  void startGame();

  // --- The steps (IntroSceneSteps.cpp) ------------------------------------------------------------------
  // Begins the first step that is still open.
  void infoRequest();
  void finishStep(Job step);

  void loadLocal();
  void selectServer();
  void requestTables();
  void callbackTable(bool succeeded);
  void callbackTableProgress(int total, int current, int percent);
  void showFirstStory();
  void callbackStory();
  void askAgreement();
  void callbackUserAgree();
  void requestEvents();
  void login();
  void callbackLogin(bool succeeded);
  void checkBan();
  void callbackBan(bool isBanned, const std::string& end, E_BAN_TYPE kind);
  void checkCloudSave();
  void callbackDataLoad(bool received, bool hasSave);
  void loadContents();
  void shortenAdsTime();

  // --- Steps that read the parameters or ask the server by themselves (IntroSceneChecks.cpp) ------------
  void checkMaintainance();
  void checkVersion();
  void requestTime();
  void requestContents();
  void callbackContents(bool succeeded);

  // --- What each feature needs at the start (IntroSceneFeatures.cpp) ------------------------------------
  static void reloadTables();
  void infoRequestLoginAfter();

  std::bitset<jobCount> _jobs;
  // What the open retry box will repeat.
  std::vector<Request> _failed;
  // The progress of the tables' download; the total is 0 while none runs.
  struct Download {
    int total = 0;
    int current = 0;
    int percent = 0;
  };
  Download _download;
  CText* _message = nullptr;
};
