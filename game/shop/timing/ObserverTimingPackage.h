#pragma once

#include <string>

#include "engine/base/Value.h"

class Ref;

// What the timing packages' bus tells. An empty event means `progress`.
namespace timingEvent {

// The player has got further, so that packages may start or fall due.
inline constexpr const char* progress = "NONE";
// A gift is due.
inline constexpr const char* reward = "REWARD";
// A countdown is over.
inline constexpr const char* end = "END";
// A package was bought, or its gift collected.
inline constexpr const char* purchase = "PURCHASE";
// A reply has said which packages run.
inline constexpr const char* listed = "LIST";

std::string kindOf(const ValueMap& event);
void send(const char* kind);

}  // namespace timingEvent

// Who listens to that bus. He is taken off it when he is destroyed.
class ObserverTimingPackage {
 public:
  virtual ~ObserverTimingPackage();
  virtual void onNotifyTimingPackge(const ValueMap& event) = 0;

 protected:
  // `self` is this object, which is kept alive during each call.
  void subscribe(Ref* self);
};
