#pragma once

#include <functional>
#include <string>
#include <utility>

class Node;

// Base of what a handler may be told; named events carry a pointer of the sender's choice.
class Event {
 public:
  explicit Event(std::string name = "", void* data = nullptr) : _name(std::move(name)), _data(data) {}
  virtual ~Event() = default;

  const std::string& name() const { return _name; }
  void* data() const { return _data; }

 private:
  std::string _name;
  void* _data;
};

// Named events. A send returns when all receivers have run, in no order to rely on. A node receives
// only while it is in the running scene, hidden or not. Listening twice delivers twice.
class Events {
 public:
  using Function = std::function<void(Event*)>;

  // Ends with the node, or with stop.
  static void listen(Node* node, const std::string& name, Function function);
  static void stop(Node* node, const std::string& name);
  static void stopAll(const Node* node);
  // Receivers that leave meanwhile are not called any more.
  static void send(const std::string& name, void* data = nullptr);
};
