#pragma once

#include <gtest/gtest.h>

#include <string>

#include "engine/app/Engine.h"
#include "engine/app/Scenes.h"
#include "engine/input/Input.h"
#include "engine/nodes/Node.h"
#include "engine/nodes/Scene.h"
#include "tests/support/FakeAudio.h"
#include "tests/support/FakeHttp.h"
#include "tests/support/FakeJava.h"

// Runs the layer without window, sound, network and Java side, with an empty scene of 750 by 1334 points.
// Nothing moves by itself:
//
//   TEST_F(EngineTest, BuyingClosesThePopup) {
//     scene()->add(ShopPopup::create());
//     press("buy");
//     http.answer(R"({"_result":1})");
//     step();
//     EXPECT_FALSE(find("shop"));
//   }
class EngineTest : public testing::Test {
 protected:
  EngineTest();
  ~EngineTest() override;
  // Stops the layer, while the members that a test's nodes write to still live.
  void TearDown() override;

  // --- Time: one frame, or as many as the seconds take. The clock and the timers move along.
  void step(float seconds = 1 / 60.0f);
  void run(float seconds);
  // Sets the clock, in seconds since the epoch; it starts at noon of 15 November 2023.
  void setTime(int64_t seconds);
  // Takes a zone as the TZ variable does, "KST-9"; a test begins in UTC.
  void setTimeZone(const std::string& zone);

  // --- Tree: what is running, searched from the topmost node down.
  Scene* scene() const { return Scenes::running(); }
  Node* find(const std::string& name) const;
  Node* find(int tag) const;
  template <class T, class Key>
  T* find(const Key& key) const {
    return dynamic_cast<T*>(find(key));
  }
  // The visible label, button or field that says exactly this, and whether there is one.
  Node* findText(const std::string& text) const;
  bool shows(const std::string& text) const { return findText(text); }
  // What the node of that name says; "" when it is missing or has no text.
  std::string text(const std::string& name) const;

  // --- Input: real touches, which meet whatever lies on top. A missing or hidden node fails the test.
  void press(const std::string& name) { press(shown(find(name), name)); }
  void press(int tag) { press(shown(find(tag), std::to_string(tag))); }
  void press(Node* node);
  // Presses whatever says exactly this.
  void pressText(const std::string& text) { press(shown(findText(text), text)); }
  void press(Vec2 point);
  // The second half of a double click.
  void pressAgain(Vec2 point);
  // Drags in several steps, one a frame, and lifts the finger at the end.
  void drag(Vec2 from, Vec2 to);
  // Into the edit box that was pressed last.
  void type(const std::string& text);
  void pressEnter();
  void pressBack() { Input::releaseKey(KeyCode::back); }

  // --- Files: a fresh writable folder, and a package folder that is empty at first.
  void usePackage(const std::string& folder);
  void addFile(const std::string& path, const std::string& content);
  // A white picture of that size.
  void addPicture(const std::string& path, int width, int height);

  // Every object that the test made must be gone once the layer has stopped.
  void expectNoLeaks() { _expectsNoLeaks = true; }

  FakeHttp& http;
  FakeAudio& audio;
  FakeJava java;

 private:
  EngineTest(std::unique_ptr<FakeHttp> http, std::unique_ptr<FakeAudio> audio);
  Node* shown(Node* node, const std::string& what) const;

  std::string _folder;
  int _objectsBefore;
  bool _expectsNoLeaks = false;
};
