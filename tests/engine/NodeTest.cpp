/*
 * Checks the tree of nodes: the order of children, entering and leaving the scene, who keeps whom
 * alive, and how places, colours and opacity are passed down. Whatever is added to scene() enters
 * at once; timers and actions then move on with step(). Witness nodes write their calls into the
 * fixture's log, and takeLog() empties it between two looks.
 */
#include "engine/nodes/Node.h"

#include "engine/actions/Actions.h"
#include "engine/app/Timers.h"
#include "engine/app/View.h"
#include "engine/draw/Canvas.h"
#include "engine/nodes/ColorLayer.h"
#include "tests/support/EngineTest.h"

namespace {

// Writes down what happens to it.
class Witness : public Node {
 public:
  // The node keeps a plain pointer to the log, so the log has to outlive any call to the node.
  static Witness* create(std::vector<std::string>& log, const std::string& name) {
    auto* node = make<Witness>();
    node->log = &log;
    node->setName(name);
    return node;
  }
  void onEnter() override {
    // The children enter inside this call, so their lines stand in the log before the parent's
    // own.
    Node::onEnter();
    log->push_back("enter " + name());
    // Runs after the node's line is written and its present children have entered.
    if (entered) entered();
  }
  void onEnterTransitionDidFinish() override {
    Node::onEnterTransitionDidFinish();
    log->push_back("shown " + name());
  }
  void onExit() override {
    Node::onExit();
    log->push_back("exit " + name());
  }
  std::vector<std::string>* log = nullptr;
  std::function<void()> entered;
};

class NodeTest : public EngineTest {
 protected:
  std::vector<std::string> names(const Node* parent) const {
    std::vector<std::string> names;
    for (const Node* child : parent->children()) names.push_back(child->name());
    return names;
  }
  // Hands the lines over and leaves the log empty, so the next look shows just what came since.
  std::vector<std::string> takeLog() { return std::exchange(log, {}); }

  std::vector<std::string> log;
};

using Names = std::vector<std::string>;

}  // namespace

TEST_F(NodeTest, ChildrenStandByZAndThenByOrderOfAdding) {
  Node* parent = Node::create();
  for (const auto& [name, z] :
       {std::pair("a", 0), {"b", 0}, {"behind", -1}, {"c", 0}, {"top", std::numeric_limits<int>::max()}})
    parent->add(Node::create(), z, name);
  // The highest int there is must still sort last, which a comparison by subtraction could get
  // wrong through overflow.
  EXPECT_EQ(names(parent), (Names{"behind", "a", "b", "c", "top"}));

  // A node that comes back to a z takes its old place among the others.
  parent->find("a")->setZ(5);
  EXPECT_EQ(names(parent), (Names{"behind", "b", "c", "a", "top"}));
  parent->find("a")->setZ(0);
  EXPECT_EQ(names(parent), (Names{"behind", "a", "b", "c", "top"}));
}

TEST_F(NodeTest, FindsTheFirstDirectChild) {
  Node* parent = Node::create();
  Node* low = Node::create();
  Node* high = Node::create();
  parent->add(high, 2, 0);
  parent->add(low, 1, 0);
  low->add(Node::create(), 0, "deep");
  // Both have tag 0; low was added later but stands first by its z of 1.
  EXPECT_EQ(parent->find(0), low);
  EXPECT_EQ(parent->find(Node::noTag), nullptr);
  EXPECT_EQ(parent->find("deep"), nullptr);
  low->setTag(7);
  EXPECT_EQ(parent->find(0), high);
}

TEST_F(NodeTest, EntersInsideTheAddCallAndOnEveryReturn) {
  Witness* parent = Witness::create(log, "parent");
  parent->add(Witness::create(log, "child"));
  EXPECT_EQ(takeLog(), Names());

  scene()->add(parent);
  // Children come before their parent, and the whole branch has entered before the first node is
  // told that it is shown.
  EXPECT_EQ(takeLog(), (Names{"enter child", "enter parent", "shown child", "shown parent"}));

  // Without this reference the removal could destroy the parent, and it is needed again.
  const RefPtr<Node> keep(parent);
  parent->removeFromParent();
  EXPECT_EQ(takeLog(), (Names{"exit child", "exit parent"}));
  scene()->add(parent);
  EXPECT_EQ(takeLog().size(), 4u);
}

TEST_F(NodeTest, ChildAddedWhileItsParentEntersEntersOnce) {
  Witness* parent = Witness::create(log, "parent");
  parent->entered = [&] { parent->add(Witness::create(log, "late")); };
  scene()->add(parent);
  // The parent has entered by the time the child is added, so the child enters inside that add
  // call and must not be entered a second time.
  EXPECT_EQ(takeLog(), (Names{"enter parent", "enter late", "shown late", "shown parent"}));
}

TEST_F(NodeTest, MovesToAnotherParentWithAllItHas) {
  Node* from = Node::create();
  Node* to = Node::create();
  scene()->add(from);
  scene()->add(to);
  Node* child = Node::create();
  from->add(child, 3, "child");
  int calls = 0;
  child->startTimer(
      "beat", [&](float) { ++calls; }, 0);

  // No z and no name are given, so both must be kept. The running timer moves along too and is
  // called once in the next step.
  to->add(child);
  EXPECT_TRUE(from->children().empty());
  EXPECT_EQ(to->find("child"), child);
  EXPECT_EQ(child->z(), 3);
  step();
  EXPECT_EQ(calls, 1);
}

TEST_F(NodeTest, AbsentChildrenAreIgnored) {
  Node* stranger = Node::create();
  scene()->remove(stranger);
  scene()->remove(99);
  scene()->remove("nobody");
  scene()->add(static_cast<Node*>(nullptr));
  stranger->removeFromParent();
  EXPECT_TRUE(scene()->children().empty());
}

TEST_F(NodeTest, RemovalEndsTimersAndActionsOfAllBelow) {
  Node* parent = Node::create();
  Node* child = Node::create();
  parent->add(child);
  const RefPtr<Node> keep(parent);
  int calls = 0;
  const auto count = [&] { ++calls; };
  // Starts two things that count once per frame each, so a step adds 2 while the branch is in the
  // scene.
  const auto startAll = [&] {
    scene()->add(parent);
    child->startTimer(
        "beat", [&](float) { count(); }, 0);
    child->run(action::forever(action::call(count)));
  };

  startAll();
  step();
  EXPECT_EQ(calls, 2);
  scene()->remove(parent);
  scene()->add(parent);
  step();
  // The removal cleaned up, so coming back starts nothing again.
  EXPECT_EQ(calls, 2);
  EXPECT_EQ(child->actionCount(), 0);

  // Without clean-up they stand still and go on.
  startAll();
  // With false, timer and action are only held: the count stays at 2 while the branch is away and
  // reaches 4 one step after its return.
  parent->removeFromParent(false);
  step();
  EXPECT_EQ(calls, 2);
  scene()->add(parent);
  step();
  EXPECT_EQ(calls, 4);
}

TEST_F(NodeTest, ChildrenOutliveADestroyedParent) {
  expectNoLeaks();
  RefPtr<Node> child = Node::create();
  {
    const auto parent = RefPtr<Node>::adopt(new Node());
    parent->setPosition(10, 10);
    parent->add(child);
    EXPECT_EQ(child->toWorld({}), Vec2(10, 10));
  }
  // The block's end destroyed the parent while the child lives on; a pointer left behind would
  // lead to freed memory.
  EXPECT_EQ(child->parent(), nullptr);
  EXPECT_EQ(child->toWorld({}), Vec2(0, 0));
}

TEST_F(NodeTest, PlacesFromTheParentsCorner) {
  Node* parent = Node::create();
  parent->setAnchor(0.5f, 0.5f);
  parent->setContentSize({100, 100});
  parent->setPosition(200, 200);
  parent->setScale(2);
  Node* child = Node::create();
  child->setPosition(10, 0);
  parent->add(child);
  // A child is placed from its parent's lower left corner, not from the anchor. That corner is at
  // 200 - 0.5 * 100 * 2 = 100, and the child's 10 count double: 100 + 20 = 120.
  EXPECT_EQ(child->toWorld({}), Vec2(120, 100));

  // A change above counts at once.
  parent->setPosition(0, 0);
  EXPECT_EQ(child->toWorld({}), Vec2(-80, -100));
  EXPECT_EQ(child->toNode({-80, -100}), Vec2(0, 0));
  EXPECT_EQ(parent->boundingBox(), Rect(-100, -100, 200, 200));
}

TEST_F(NodeTest, TurnsClockwiseAboutTheAnchor) {
  Node* node = Node::create();
  node->setContentSize({10, 20});
  node->setAnchor(1, 1);
  node->setPosition(100, 100);
  node->setRotation(90);
  // The anchor is the upper right corner and stays at (100, 100). This point lies 10 to its left,
  // and a clockwise quarter turn brings it 10 above.
  const Vec2 corner = node->toWorld({0, 20});
  EXPECT_NEAR(corner.x, 100, 0.001f);
  EXPECT_NEAR(corner.y, 110, 0.001f);
}

TEST_F(NodeTest, LayersStandByTheirCornerUntilAnAnchorIsSet) {
  auto* layer = ColorLayer::create(Rgba(), {100, 50});
  layer->setPosition(10, 10);
  EXPECT_EQ(layer->toWorld({}), Vec2(10, 10));
  layer->setScale(2);  // about its middle
  // The middle stays at (60, 35). Doubled, the corner is 100 to the left of it and 50 below.
  EXPECT_EQ(layer->toWorld({}), Vec2(-40, -15));
  layer->setAnchor(0.5f, 1);
  // Now the middle of the upper edge stands at (10, 10), and the corner lies 50 * 2 away in both
  // directions.
  EXPECT_EQ(layer->toWorld({}), Vec2(-90, -90));
}

TEST_F(NodeTest, NumbersThatAreNoneBecomeZero) {
  Node* node = Node::create();
  const float none = std::nanf("");
  node->setPosition(none, INFINITY);
  node->setScale(none);
  node->setContentSize({none, -INFINITY});
  EXPECT_EQ(node->position(), Vec2(0, 0));
  // A scale that is no number becomes 0, not 1.
  EXPECT_EQ(node->scale(), 0);
  EXPECT_EQ(node->contentSize(), Size(0, 0));
}

TEST_F(NodeTest, ColourAndOpacityGoDownOnlyWhereAskedFor) {
  Node* parent = Node::create();
  Node* child = Node::create();
  Node* below = Node::create();
  parent->add(child);
  child->add(below);
  parent->setOpacity(128);
  parent->setColor(Rgb::red);
  child->setOpacity(128);
  EXPECT_EQ(child->shownColor(), Rgba(255, 255, 255, 128));
  parent->setCascadesOpacity(true);
  // 128 * 128 / 255 is 64. The switch belongs to the node that passes its opacity down, so the
  // node below still shows 255 until the child's own is set.
  EXPECT_EQ(child->shownColor(), Rgba(255, 255, 255, 64));
  EXPECT_EQ(below->shownColor().a, 255);
  child->setCascadesOpacity(true);
  parent->setCascadesColor(true);
  // The opacity comes down through both nodes, but the red stops at the child, which does not pass
  // colours on.
  EXPECT_EQ(below->shownColor(), Rgba(255, 255, 255, 64));
  EXPECT_EQ(child->shownColor(), Rgba(255, 0, 0, 64));
}

TEST_F(NodeTest, NothingLeaksWithItsScene) {
  expectNoLeaks();
  Node* node = Node::create();
  scene()->add(node);
  node->run(action::forever(action::wait(1)));
  node->startUpdate();
  // The listener owns a node, which is freed only if the listener itself goes with the scene.
  node->listen("EVENT", [keep = RefPtr<Node>(Node::create())](Event*) {});
  step();
}
