#pragma once

#include "engine/nodes/Node.h"

class Sprite;

// What the battle window shows between runs: the gate of the open prison, its keeper, the jelly and the
// gummy.
class PrisonGate : public Node {
 public:
  static PrisonGate* create(Size size) { return make<PrisonGate>(size); }
  virtual bool init(Size size);
  using Node::init;

  // Whether the keeper gives the player a head start: Baphomet as his pet, Beelzebub through his jewel.
  static bool isKeeperAnAlly();

  void showCreatures(bool areShown) { _creatures->setVisible(areShown); }
  // An ally has an aura while he waits.
  void letKeeperWait();
  void letKeeperStrike();

 private:
  // The pictures of a motion have a place for the number of the frame.
  struct Keeper {
    const char* idle;
    const char* attack;
    const char* aura;
    const char* shadow;
    float secondsPerFrame;
  };
  static Keeper keeperOfToday();

  Keeper _keeper{};
  Node* _creatures = nullptr;
  Sprite* _body = nullptr;
  Sprite* _aura = nullptr;
};
