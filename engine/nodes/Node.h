#pragma once

#include <functional>
#include <limits>
#include <memory>
#include <string>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

class Canvas;
class Event;
class TimedAction;
class TouchListener;
enum class KeyCode;

// Everything visible is a tree of nodes. A parent holds its children; children are drawn in the order
// of their z, ties in the order of adding, those below 0 behind the parent's own picture.
class Node : public Ref {
 public:
  static constexpr int noTag = -1;

  Node();
  ~Node() override;

  static Node* create();
  virtual bool init();

  // --- Tree -------------------------------------------------------------------------------------
  // Adding a node that has a parent moves it. Below a running parent, onEnter has run on return.
  void add(Node* child);
  void add(Node* child, int z, int tag);
  void add(Node* child, int z, const std::string& name);
  virtual void add(Node* child, int z);

  // Removal ends the actions, timers and updates of the whole subtree. Without clean-up they stand
  // still and go on when the node is added again. What is absent is ignored.
  virtual void remove(Node* child, bool cleanup = true);
  void remove(int tag, bool cleanup = true);
  void remove(const std::string& name, bool cleanup = true);
  virtual void removeAll(bool cleanup = true);
  // The new node takes the old one's z and its turn among those of the same z.
  void replace(Node* child, Node* with);
  void removeFromParent(bool cleanup = true);

  // The children in drawing order, the last one topmost. Walk a copy where the tree may change meanwhile.
  const Vector<Node*>& children() const;
  Node* parent() const { return _parent; }
  // The first direct child in drawing order that fits, or null.
  virtual Node* find(int tag) const;
  virtual Node* find(const std::string& name) const;
  template <class T, class Key>
  T* find(const Key& key) const {
    return dynamic_cast<T*>(find(key));
  }
  // The nearest ancestor of a type, or null.
  template <class T>
  T* ancestor() const {
    Node* node = _parent;
    while (node && !dynamic_cast<T*>(node)) node = node->_parent;
    return dynamic_cast<T*>(node);
  }

  int z() const { return _z; }
  // Grows with each node that is added anywhere.
  uint32_t arrival() const { return _arrival; }
  void setZ(int z);
  int tag() const { return _tag; }
  void setTag(int tag) { _tag = tag; }
  const std::string& name() const { return _name; }
  virtual void setName(const std::string& name) { _name = name; }

  // --- Life in the scene ------------------------------------------------------------------------
  // Runs on every entry. Overrides call the base first; the base enters the children.
  virtual void onEnter();
  // The scene is fully shown.
  virtual void onEnterTransitionDidFinish();
  virtual void onExit();
  bool isRunning() const { return _running; }

  // Called every frame after startUpdate.
  virtual void update(float seconds);
  void startUpdate();
  void stopUpdate();
  bool isUpdating() const;

  // Timers of this node; see Timers. Stopping them all ends the per-frame update too.
  void startTimer(const std::string& name, std::function<void(float)> function, float interval,
                  int times = -1, float delay = -1);
  void stopTimer(const std::string& name);
  bool isTimerRunning(const std::string& name) const;
  void stopTimers();

  // Actions run side by side; the first step comes with the next frame. Returns the action.
  TimedAction* run(TimedAction* action, int tag = noTag);
  void stopAction(int tag);
  void stopActions();
  TimedAction* action(int tag) const;
  int actionCount() const;

  void listen(const std::string& event, std::function<void(Event*)> function);
  void addTouchListener(TouchListener* listener);
  void removeTouchListeners();
  // Keys go to the nodes that ask for them, topmost first, until one answers true.
  void listenToKeys(bool on) { _listensToKeys = on; }
  bool listensToKeys() const { return _listensToKeys; }
  virtual bool onKeyRelease(KeyCode key, Event* event);

  // --- Place ------------------------------------------------------------------------------------
  // The position is in the parent's space, from its bottom left corner. NaN and infinity become 0 in all
  // setters.
  Vec2 position() const { return _position; }
  virtual void setPosition(Vec2 position);
  void setPosition(float x, float y) { setPosition(Vec2(x, y)); }
  void setX(float x) { setPosition(Vec2(x, _position.y)); }
  void setY(float y) { setPosition(Vec2(_position.x, y)); }

  // The point of the node that stands at its position, as a fraction of its size. Scale and rotation
  // turn about it.
  Vec2 anchor() const { return _anchor; }
  virtual void setAnchor(Vec2 anchor);
  void setAnchor(float x, float y) { setAnchor(Vec2(x, y)); }
  // Layers stand by their bottom left corner until an anchor is set.
  void setAnchorPositions(bool on);

  // Never follows the children and moves none of them.
  const Size& contentSize() const { return _contentSize; }
  virtual void setContentSize(const Size& size);
  float width() const { return _contentSize.width; }
  float height() const { return _contentSize.height; }

  float scale() const { return _scale.x; }
  float scaleX() const { return _scale.x; }
  float scaleY() const { return _scale.y; }
  virtual void setScale(float scale);
  virtual void setScale(float x, float y);
  void setScaleX(float x) { setScale(x, _scale.y); }
  // The rotation is in degrees, clockwise.
  float rotation() const { return _rotation; }
  void setRotation(float degrees);

  // The scaled rectangle in the parent's space.
  Rect boundingBox() const;
  // Points can be converted also in a tree that is in no scene yet.
  Vec2 toWorld(Vec2 point) const { return worldTransform().apply(point); }
  Vec2 toNode(Vec2 worldPoint) const { return worldTransform().inverse().apply(worldPoint); }
  // Whether a world point lies on the node's own rectangle.
  bool covers(Vec2 worldPoint) const { return Rect({}, _contentSize).contains(toNode(worldPoint)); }
  const Transform& worldTransform() const;

  // --- Looks ------------------------------------------------------------------------------------
  // A hidden node and all below it are not drawn and take no touch; all else goes on.
  bool isVisible() const { return _visible; }
  virtual void setVisible(bool visible);
  // Whether the node and all its ancestors are visible.
  bool isShown() const;

  // Mirrors the node's own picture where it stands; its children stay as they are.
  bool isFlippedX() const { return _flippedX; }
  virtual void setFlippedX(bool flipped) { _flippedX = flipped; }

  Rgb color() const { return _color; }
  virtual void setColor(Rgb color);
  uint8_t opacity() const { return _opacity; }
  virtual void setOpacity(uint8_t opacity);
  // Whether the children take on this node's colour and opacity; off at first.
  bool cascadesColor() const { return _cascadesColor; }
  void setCascadesColor(bool on) { _cascadesColor = on; }
  void setCascadesOpacity(bool on) { _cascadesOpacity = on; }
  // What the node is drawn with: its own tint times what it takes on from above.
  Rgba shownColor() const;

  // Draws the node's own picture with the canvas set to its space and colour.
  virtual void draw(Canvas& canvas);
  // Draws the node and its children; clips and off-screen pictures override it.
  virtual void drawTree(Canvas& canvas);

  // Whether a touch at the world point can reach what is inside; a clipping node answers false outside.
  virtual bool letsTouchThrough(Vec2 worldPoint) const;

 protected:
  // The space of the node's own picture, mirrored as it is.
  Transform pictureTransform() const;
  // Cuts the node and its children to its own rectangle.
  void drawClipped(Canvas& canvas);

 private:
  friend class Events;
  friend class Input;
  friend class RunningActions;
  friend class Scenes;
  friend class Timers;

  void detach(Node* child, bool cleanup);
  // Ends the actions and timers of this node and of all below it for good.
  void endActionsAndTimers();
  void transformChanged();
  Transform localTransform() const;

  Node* _parent = nullptr;
  mutable Vector<Node*> _children;
  std::string _name;
  int _z = 0;
  int _tag = noTag;
  uint32_t _arrival = 0;

  Vec2 _position;
  Vec2 _anchor;
  Size _contentSize;
  Vec2 _scale{1, 1};
  float _rotation = 0;
  mutable Transform _worldTransform;

  Rgb _color;
  uint8_t _opacity = 255;
  bool _visible : 1 = true;
  bool _running : 1 = false;
  bool _fullyShown : 1 = false;
  bool _anchorPositions : 1 = true;
  bool _flippedX : 1 = false;
  bool _cascadesColor : 1 = false;
  bool _cascadesOpacity : 1 = false;
  bool _listensToKeys : 1 = false;
  mutable bool _childrenSorted : 1 = true;
  // A valid transform has valid ones above it.
  mutable bool _transformValid : 1 = false;

  // What a node rarely has is kept elsewhere; these say whether it is worth looking there.
  bool _hasActions : 1 = false;
  bool _hasTimers : 1 = false;
  bool _hasReceivers : 1 = false;
  bool _hasTouchListeners : 1 = false;
};
