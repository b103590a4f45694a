/*
 * Shows the game through SDL, either in a desktop window or in a hidden one that is drawn in
 * memory. pollEvents hands events on to Input, the focused EditBox, View and Application, after
 * turning window positions into the game's points. Drawing goes through quads to the screen or to
 * the target that drawInto chose. Textures and targets go by numbers, which make gives out and
 * find looks up. The two functions at the end start SDL's video part and the screen's destructor
 * stops it, so each start belongs to one screen.
 */
#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

#include <unordered_map>

#include "engine/app/Application.h"
#include "engine/app/View.h"
#include "engine/device/Devices.h"
#include "engine/device/Launch.h"
#include "engine/device/ScreenDevice.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Input.h"
#include "engine/widgets/EditBox.h"

namespace {

class SdlScreen : public ScreenDevice {
 public:
  // A window asked for as hidden has that state taken out of _unseen, so isSeen still holds for
  // it. When the renderer asked for can't be made, the software one takes its place; if that fails
  // too, _renderer stays null and isReady tells.
  SdlScreen(const std::string& title, Size pixels, Uint32 windowFlags, Uint32 rendererFlags)
      : _window(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                 static_cast<int>(pixels.width), static_cast<int>(pixels.height),
                                 windowFlags)),
        _unseen(SDL_WINDOW_MINIMIZED | (SDL_WINDOW_HIDDEN & ~windowFlags)),
        _renderer(SDL_CreateRenderer(_window, -1, rendererFlags)) {
    if (!_renderer) _renderer = SDL_CreateRenderer(_window, -1, SDL_RENDERER_SOFTWARE);
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(_renderer, &info);
    _roundsDown = info.flags & SDL_RENDERER_SOFTWARE;
  }

  // Destroying the renderer also frees its textures, so _textures needs no loop. The last call
  // pairs with the start in devices::window or devices::picture.
  ~SdlScreen() override {
    SDL_DestroyRenderer(_renderer);
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }

  bool isReady() const { return _renderer; }

  Size size() const override {
    int width = 0, height = 0;
    // These are pixels, which on a dense display are more than the points SDL_GetWindowSize
    // counts.
    SDL_GetRendererOutputSize(_renderer, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
  }

  void setSize(Size pixels) override {
    SDL_SetWindowSize(_window, static_cast<int>(pixels.width), static_cast<int>(pixels.height));
  }

  bool isSeen() const override { return !(SDL_GetWindowFlags(_window) & _unseen); }

  // --- Events -----------------------------------------------------------------------------------

  bool pollEvents() override {
    SDL_Event event;
    // Handles whatever is waiting in one go. After SDL_QUIT the rest stays in the queue.
    while (SDL_PollEvent(&event)) {
      if (event.type == SDL_QUIT) return false;
      handle(event);
    }
    return true;
  }

  void handle(const SDL_Event& event) {
    switch (event.type) {
      case SDL_MOUSEBUTTONDOWN:
        // SDL goes on counting quick clicks, so a third one is a repeated press like the second.
        if (event.button.button == SDL_BUTTON_LEFT)
          press(pointAt(event.button.x, event.button.y), event.button.clicks > 1);
        break;
      case SDL_MOUSEMOTION:
        // Input hears of the mouse only while the left button is held, which makes it move like a
        // finger.
        if (event.motion.state & SDL_BUTTON_LMASK) Input::move(pointAt(event.motion.x, event.motion.y));
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) Input::release(pointAt(event.button.x, event.button.y));
        break;
      case SDL_MOUSEWHEEL:
        roll(event.wheel.preciseY);
        break;
      case SDL_FINGERDOWN:
        Input::press(pointOf(event.tfinger), fingerOf(event.tfinger));
        break;
      case SDL_FINGERMOTION:
        Input::move(pointOf(event.tfinger), fingerOf(event.tfinger));
        break;
      case SDL_FINGERUP:
        Input::release(pointOf(event.tfinger), fingerOf(event.tfinger));
        break;
      case SDL_TEXTINPUT:
        type(event.text.text);
        break;
      case SDL_KEYDOWN:
        keyDown(event.key.keysym);
        break;
      case SDL_KEYUP:
        keyUp(event.key.keysym.sym);
        break;
      case SDL_WINDOWEVENT:
        windowChanged(event.window.event);
        break;
    }
  }

  // The mouse counts in points of the desktop, which may be larger than pixels.
  void roll(float notches) const {
    constexpr float pointsPerNotch = 90;
    int x = 0, y = 0;
    SDL_GetMouseState(&x, &y);
    Input::roll(pointAt(x, y), -notches * pointsPerNotch);
  }

  // Goes by the share of the window, which holds at any density: x 200 in a window 800 wide is
  // 0.25, which is pixel 400 of 1600. Touches come as such shares already and use the other
  // overload directly.
  Vec2 pointAt(int x, int y) const {
    int width = 1, height = 1;
    SDL_GetWindowSize(_window, &width, &height);
    return pointAt(static_cast<float>(x) / static_cast<float>(width),
                   static_cast<float>(y) / static_cast<float>(height));
  }
  Vec2 pointAt(float x, float y) const {
    const Size pixels = size();
    return View::toPoints({x * pixels.width, y * pixels.height});
  }
  Vec2 pointOf(const SDL_TouchFingerEvent& touch) const { return pointAt(touch.x, touch.y); }
  // The mouse is finger 0.
  static int fingerOf(const SDL_TouchFingerEvent& touch) {
    // SDL's ids have 64 bits, so the remainder comes before the cast. Ids from 0 up become 1 to
    // 1000: 0 gives 1 and 1002 gives 3.
    return static_cast<int>(touch.fingerId % 1000) + 1;
  }

  static void press(Vec2 point, bool isDoubleClick) {
    isDoubleClick ? Input::pressAgain(point) : Input::press(point);
  }

  static void type(const char* text) {
    if (EditBox* box = EditBox::focused()) box->type(text);
  }

  // Letters don't come this way but as SDL_TEXTINPUT, with layout and shift already applied. SDL
  // repeats this event for a held key, so backspace goes on deleting.
  void keyDown(const SDL_Keysym& key) {
    EditBox* box = EditBox::focused();
    if (!box) return;
    if (key.sym == SDLK_BACKSPACE) box->backspace();
    if (key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER) box->enter();
    if (key.sym == SDLK_v && key.mod & KMOD_CTRL) {
      // SDL allocates this copy of the text, so it has to be given back with SDL_free.
      char* text = SDL_GetClipboardText();
      box->type(text);
      SDL_free(text);
    }
  }

  // Acts on release, which isn't repeated, so a key held down goes back only once.
  static void keyUp(SDL_Keycode key) {
    if (key == SDLK_ESCAPE || key == SDLK_AC_BACK) Input::releaseKey(KeyCode::back);
  }

  void windowChanged(Uint8 change) {
    Application* application = Application::current();
    switch (change) {
      // This comes after a resize by the user as well as after setSize. The size is read from the
      // renderer, since the event itself counts in points.
      case SDL_WINDOWEVENT_SIZE_CHANGED:
        // The application first: it compares with the old size.
        if (application) application->onSizeChanged(size());
        View::setFrameSize(size());
        break;
      case SDL_WINDOWEVENT_FOCUS_LOST:
        // The button may be released where the window doesn't learn of it.
        Input::cancelAll();
        break;
    }
  }

  // --- Drawing ----------------------------------------------------------------------------------

  void beginFrame() override {
    SDL_SetRenderDrawColor(_renderer, 0, 0, 0, 255);
    SDL_RenderClear(_renderer);
  }

  void endFrame() override { SDL_RenderPresent(_renderer); }

  void quads(uintptr_t texture, const Vertex* vertices, int count, bool additive) override {
    // The colours are handed over by a cast below, which needs both types to be equally large.
    static_assert(sizeof(SDL_Color) == sizeof(Rgba));
    SDL_Texture* picture = find(texture);
    // A number that find doesn't know draws nothing, while 0 goes on without a texture.
    if (texture && !picture) return;
    const SDL_BlendMode mode = additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
    if (picture)
      SDL_SetTextureBlendMode(picture, mode);
    else
      SDL_SetRenderDrawBlendMode(_renderer, mode);

    // From here on vertices may point into _rounded, which holds until the next call.
    if (_roundsDown) vertices = rounded(vertices, count);
    const int corners = count / 4 * 6;
    // The list is kept between calls and only grows, because its beginning is the same for every
    // count: quad 0 adds 0 1 2 0 2 3, quad 1 adds 4 5 6 4 6 7. corners limits how much of it is
    // used, so 8 vertices take 12 entries.
    for (int quad = static_cast<int>(_indices.size()) / 6; quad < count / 4; ++quad) {
      for (const int corner : {0, 1, 2, 0, 2, 3}) _indices.push_back(4 * quad + corner);
    }
    SDL_RenderGeometryRaw(_renderer, picture, &vertices->position.x, sizeof(Vertex),
                          reinterpret_cast<const SDL_Color*>(&vertices->color), sizeof(Vertex),
                          &vertices->texture.x, sizeof(Vertex), count, _indices.data(), corners, sizeof(int));
  }

  // The software renderer cuts fractions off, which would move and resize what stands nearly on a pixel.
  const Vertex* rounded(const Vertex* vertices, int count) {
    _rounded.assign(vertices, vertices + count);
    for (Vertex& vertex : _rounded) {
      // A corner at 9.99 would be cut to 9; now it stands at 10.
      vertex.position = {std::round(vertex.position.x), std::round(vertex.position.y)};
    }
    return _rounded.data();
  }

  void clip(Rect pixels) override {
    const SDL_Rect area{static_cast<int>(pixels.x), static_cast<int>(pixels.y),
                        static_cast<int>(pixels.width), static_cast<int>(pixels.height)};
    // Null lifts the clipping; an empty area would instead hide everything.
    SDL_RenderSetClipRect(_renderer, pixels.isEmpty() ? nullptr : &area);
  }

  // --- Textures ---------------------------------------------------------------------------------

  uintptr_t makeTexture(int width, int height, const void* pixels) override {
    const uintptr_t texture = make(SDL_TEXTUREACCESS_STATIC, width, height);
    if (texture) updateTexture(texture, 0, 0, width, height, pixels);
    return texture;
  }

  void updateTexture(uintptr_t texture, int x, int y, int width, int height, const void* pixels) override {
    const SDL_Rect area{x, y, width, height};
    // The last argument is the length of a source row. The rows must follow each other without
    // gaps, as wide as the area and not as the whole texture.
    SDL_UpdateTexture(find(texture), &area, pixels, 4 * width);
  }

  void setPixelated(uintptr_t texture, bool on) override {
    SDL_SetTextureScaleMode(find(texture), on ? SDL_ScaleModeNearest : SDL_ScaleModeLinear);
  }

  void destroyTexture(uintptr_t texture) override {
    // For an unknown number SDL gets null and turns it down. The number isn't given out again.
    SDL_DestroyTexture(find(texture));
    _textures.erase(texture);
  }

  uintptr_t makeTarget(int width, int height) override {
    const uintptr_t target = make(SDL_TEXTUREACCESS_TARGET, width, height);
    if (!target) return 0;
    // A new target's contents are undefined, so it is cleared to transparent, the empty state that
    // brighten counts on. Afterwards the renderer points at the screen, and drawInto has to choose
    // the target.
    SDL_SetRenderTarget(_renderer, find(target));
    SDL_SetRenderDrawColor(_renderer, 0, 0, 0, 0);
    SDL_RenderClear(_renderer);
    SDL_SetRenderTarget(_renderer, nullptr);
    return target;
  }

  void drawInto(uintptr_t target) override {
    // brighten reads from the renderer's current target, so it has to run before the switch. It
    // also runs when one target directly follows another.
    if (_target) brighten();
    _target = target;
    SDL_SetRenderTarget(_renderer, find(target));
  }

  // What was blended into an empty target has its colours darkened by its own opacity. This takes it back,
  // so that the target can be shown and saved like any picture.
  void brighten() {
    SDL_Texture* texture = find(_target);
    int width = 0, height = 0;
    SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
    std::vector<Rgba> pixels(static_cast<size_t>(width) * height);
    SDL_RenderReadPixels(_renderer, nullptr, SDL_PIXELFORMAT_RGBA32, pixels.data(), 4 * width);
    for (Rgba& pixel : pixels) {
      // White at alpha 128 was blended to 128, and 128 * 255 / 128 brings back 255. Alpha 0 would
      // divide by zero and 255 changes nothing. The min below holds back channels brighter than
      // their alpha, which additive quads can leave behind.
      if (pixel.a == 0 || pixel.a == 255) continue;
      for (uint8_t* channel : {&pixel.r, &pixel.g, &pixel.b})
        *channel = static_cast<uint8_t>(std::min(255, *channel * 255 / pixel.a));
    }
    SDL_UpdateTexture(texture, nullptr, pixels.data(), 4 * width);
  }

  bool savePicture(uintptr_t target, const std::string& path) override {
    // For 0, find gives null, which SDL takes as the screen.
    SDL_SetRenderTarget(_renderer, find(target));
    int width = 0, height = 0;
    // While a target is set this is the target's size, not the window's.
    SDL_GetRendererOutputSize(_renderer, &width, &height);
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    // Each step runs only if the one before it worked. The surface is freed and the screen chosen
    // again either way.
    const bool saved = picture &&
                       SDL_RenderReadPixels(_renderer, nullptr, SDL_PIXELFORMAT_RGBA32, picture->pixels,
                                            picture->pitch) == 0 &&
                       IMG_SavePNG(picture, path.c_str()) == 0;
    SDL_FreeSurface(picture);
    SDL_SetRenderTarget(_renderer, nullptr);
    return saved;
  }

  void copyText(const std::string& text) override { SDL_SetClipboardText(text.c_str()); }

  // Each desktop has somebody who listens for this on the message bus of its session.
  void notify(const std::string& title, const std::string& text) override {
    const std::string listener = "org.freedesktop.Notifications", program = SDL_GetWindowTitle(_window);
    // The "--" keeps busctl from taking later arguments such as -1, or a title that begins with a
    // dash, as options. The signature gives the types of what follows it; the array and the
    // dictionary are written as their count, 0.
    launch({"busctl", "--user", "--", "call", listener, "/org/freedesktop/Notifications", listener, "Notify",
            "susssasa{sv}i", program, "0", "", title, text, "0", "0", "-1"});
  }

 private:
  // Textures are known by numbers that no other screen uses, so that one that outlives its screen is
  // harmless.
  uintptr_t make(SDL_TextureAccess access, int width, int height) {
    // Shared by all screens and counted up before use, so the first number is 1 and 0 stays free
    // for a failure or the screen.
    static uintptr_t last = 0;
    SDL_Texture* texture = SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_RGBA32, access, width, height);
    if (!texture) return 0;
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    _textures[++last] = texture;
    return last;
  }

  // Gives null for 0, for a destroyed texture and for one of another screen.
  SDL_Texture* find(uintptr_t texture) const {
    const auto found = _textures.find(texture);
    return found == _textures.end() ? nullptr : found->second;
  }

  // Has to be declared before _renderer: members are initialised in this order, and the renderer
  // is made from the window.
  SDL_Window* _window;
  Uint32 _unseen;  // the states in which nobody sees it; a picture in memory has a window that is never shown
  SDL_Renderer* _renderer;
  std::unordered_map<uintptr_t, SDL_Texture*> _textures;
  uintptr_t _target = 0;  // that is drawn into; 0 for the screen
  std::vector<int> _indices;
  std::vector<Vertex> _rounded;
  bool _roundsDown = false;
};

// Takes the screen over. One that isn't ready ends here, and its destructor stops the video part
// again.
std::unique_ptr<ScreenDevice> ready(std::unique_ptr<SdlScreen> screen) {
  return screen->isReady() ? std::move(screen) : nullptr;
}

// No larger than the desktop leaves room for.
Size fitDesktop(Size pixels) {
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(0, &room) != 0) return pixels;
  constexpr float frame = 40;
  // One factor for both sides keeps the shape, and 1 as the limit never enlarges. For 1080 by 1920
  // in a room of 1920 by 1080 it is (1080 - 40) / 1920, about 0.54, which gives 585 by 1040.
  const float scale = std::min({1.0f, static_cast<float>(room.w) / pixels.width,
                                (static_cast<float>(room.h) - frame) / pixels.height});
  return pixels * scale;
}

}  // namespace

std::unique_ptr<ScreenDevice> devices::window(const std::string& title, Size pixels) {
  // Otherwise SDL would report a touch a second time as a mouse event.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  // The click that brings the window forward also counts in it.
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  // A hand that goes to the next button makes no double click.
  SDL_SetHint(SDL_HINT_MOUSE_DOUBLE_CLICK_RADIUS, "8");
  // Its second press may have waited for a window to load. Input knows when it is a click of its own.
  SDL_SetHint(SDL_HINT_MOUSE_DOUBLE_CLICK_TIME, "3000");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return nullptr;
  // Without a desktop some versions draw where nobody sees it.
  if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && SDL_GetCurrentVideoDriver() == std::string("offscreen")) {
    // No screen exists yet whose destructor would do this.
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return nullptr;
  }
  SurfaceRequest surface;
  // The request has to be complete before the window is made, since SDL reads the attributes then.
  // Without an application its initial values hold.
  if (Application::current()) Application::current()->requestSurface(surface);
  SDL_GL_SetAttribute(SDL_GL_RED_SIZE, surface.red);
  SDL_GL_SetAttribute(SDL_GL_GREEN_SIZE, surface.green);
  SDL_GL_SetAttribute(SDL_GL_BLUE_SIZE, surface.blue);
  SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, surface.alpha);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, surface.depth);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, surface.stencil);
  SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, surface.samples);
  return ready(std::make_unique<SdlScreen>(title, fitDesktop(pixels),
                                           SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI,
                                           SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC));
}

std::unique_ptr<ScreenDevice> devices::picture(Size pixels) {
  // Whatever the environment asks for.
  SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "dummy", SDL_HINT_OVERRIDE);
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return nullptr;
  // The size isn't fitted to a desktop, so the picture is as large as was asked for.
  return ready(std::make_unique<SdlScreen>("", pixels, SDL_WINDOW_HIDDEN, SDL_RENDERER_SOFTWARE));
}
