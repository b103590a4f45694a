/*
 * Sends named events to listeners on two nodes of the running scene and counts the calls. Delivery
 * happens inside Events::send, so the counts are compared without stepping a frame. Both nodes are
 * held by the fixture and outlive being taken off the scene.
 */
#include "engine/app/Events.h"

#include "tests/support/EngineTest.h"

namespace {

class EventsTest : public EngineTest {
 protected:
  EventsTest() : node(Node::create()), other(Node::create()) {
    scene()->add(node);
    scene()->add(other);
  }
  RefPtr<Node> node, other;
  int calls = 0;
};

}  // namespace

TEST_F(EventsTest, DeliversAtOnceWithItsData) {
  int data = 7;
  node->setVisible(false);
  for (int i = 0; i < 2; ++i) {
    node->listen("PET", [&](Event* event) {
      EXPECT_EQ(event->name(), "PET");
      calls += *static_cast<int*>(event->data());
    });
  }
  Events::send("MINE");
  EXPECT_EQ(calls, 0);
  Events::send("PET", &data);
  // Both listeners of the one node are called, and 2 * 7 = 14. An invisible node still receives.
  EXPECT_EQ(calls, 14);
  Events::stop(node, "PET");
  Events::send("PET");
  EXPECT_EQ(calls, 14);
}

TEST_F(EventsTest, OnlyNodesOnScreenReceive) {
  node->listen("PET", [this](Event*) { ++calls; });
  node->removeFromParent();
  Events::send("PET");
  EXPECT_EQ(calls, 0);
  // The listener has stayed with the node and works again without a new listen().
  scene()->add(node);
  Events::send("PET");
  EXPECT_EQ(calls, 1);
}

TEST_F(EventsTest, ReceiversMayChangeTheListDuringADelivery) {
  const std::function<void()> leaves[] = {
      [this] { Events::stop(other, "PET"); },
      [this] { other->removeFromParent(); },
      [this] {
        other->removeFromParent();
        other = nullptr;
      },
  };
  for (const auto& leave : leaves) {
    // `other` must be back on the scene after the round that removed it. The round that lets it go
    // is the last, as it leaves a null pointer here.
    if (!other->parent()) scene()->add(other);
    int depth = 0;
    node->listen("PET", [&](Event*) {
      ++calls;
      if (++depth > 1) return;
      leave();
      node->listen("PET", [this](Event*) { ++calls; });
      Events::send("PET");
    });
    other->listen("PET", [](Event*) { ADD_FAILURE() << "called after it left"; });
    calls = 0;
    Events::send("PET");
    // Once outside; inside once more, and the new one.
    EXPECT_EQ(calls, 3);
    Events::stop(node, "PET");
    // A node taken off the scene keeps its listener, which would report a failure in the next
    // round.
    if (other) Events::stop(other, "PET");
  }
}
