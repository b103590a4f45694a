#pragma once

class Node;
class TimedAction;

// The actions that nodes run now, in the order in which they were started. Those of a node that is not in
// the running scene wait.
class RunningActions {
 public:
  // An action that runs already starts anew.
  static void start(Node* node, TimedAction* action);
  static void stop(Node* node, int tag);
  static void stopAll(Node* node);
  static TimedAction* find(const Node* node, int tag);
  static int count(const Node* node);

  // Once a frame. What is started meanwhile waits for the next one.
  static void advance(float seconds);
};
