#pragma once

#include <benchmark/benchmark.h>

#include <memory>

#include "engine/device/ScreenDevice.h"

// Runs the engine without devices, for a player on floor 25,000 who owns everything.
class RichPlayer : public benchmark::Fixture {
 public:
  using Fixture::SetUp;
  using Fixture::TearDown;
  void SetUp(benchmark::State&) override;
  void TearDown(benchmark::State&) override;

 protected:
  virtual std::unique_ptr<ScreenDevice> makeScreen() const { return nullptr; }
};
