/*
 * Keeps a list of receivers for each event name, and send calls those whose node is running.
 * Receivers hold their node by plain pointer, so they must be taken off before it is destroyed.
 */
#include "engine/app/Events.h"

#include <unordered_map>

#include "engine/base/CallList.h"
#include "engine/nodes/Node.h"

namespace {

struct Receiver {
  Node* node;
  Events::Function function;
  bool removed = false;
};

// A list stays in the map even when empty, since a handler may call stop while send walks it.
std::unordered_map<std::string, CallList<Receiver>> receivers;

}  // namespace

void Events::listen(Node* node, const std::string& name, Function function) {
  if (!function) return;
  node->_hasReceivers = true;
  receivers[name].add({node, std::move(function)});
}

void Events::stop(Node* node, const std::string& name) {
  const auto found = receivers.find(name);
  if (found == receivers.end()) return;
  found->second.removeIf([node](const Receiver& receiver) { return receiver.node == node; });
}

void Events::stopAll(const Node* node) {
  for (auto& [name, list] : receivers) {
    list.removeIf([node](const Receiver& receiver) { return receiver.node == node; });
  }
}

void Events::send(const std::string& name, void* data) {
  const auto found = receivers.find(name);
  if (found == receivers.end()) return;
  // Lives only for this send, so handlers must not keep the pointer.
  Event event(name, data);
  found->second.walk([&event](Receiver& receiver) {
    if (!receiver.node->isRunning()) return;
    const RefPtr<Node> keep(receiver.node);
    receiver.function(&event);
  });
}
