/*
 * Lists the drawings of a comic: an icon, and for each page one picture of the panels and a
 * separate one of the words. Each drawing carries a recipe, a text of what the script says about
 * it, and a function that paints it when given an artist. The two pictures of a page are painted
 * independently but have to match, so both take the panels' rows from the same division of the
 * page and the figures' places from the same line-up. A change to either layout step thus moves
 * the art and the balloons together.
 */
#include "ComicPages.h"

#include <algorithm>

#include "Artist.h"
#include "Lettering.h"
#include "Shapes.h"

namespace {

constexpr int pageWidth = 750, pageHeight = 1334;
constexpr int margin = 20, gutter = 18, border = 4;
// Below the panels lie the viewer's arrows.
constexpr int footer = 130;
constexpr int panelWidth = pageWidth - 2 * margin;
// The distance from the lower edge of a panel to the feet of its figures.
constexpr int ground = 36;
// Between words and the edge of their panel.
constexpr int inset = 10;

// The rows of the page that a panel takes.
struct Band {
  int top = 0, height = 0;
};

// A figure with its top left corner in its panel.
struct Actor {
  Canvas picture;
  int left = 0, top = 0;
};

// Panels with more to say are higher.
std::vector<Band> divide(const Comic::Page& page) {
  // These needs are weights rather than pixels. With two panels there are 1166 rows to share:
  // needs of 240 and 360 get 466 and 699. Rounding down keeps the panels within the room.
  const auto need = [](const Comic::Panel& panel) {
    return (panel.figures.empty() ? 330 : 240) + (panel.caption.empty() ? 0 : 80) +
           (panel.speeches.empty() ? 0 : 120);
  };
  int allNeeds = 0;
  for (const Comic::Panel& panel : page) allNeeds += need(panel);
  const int room = pageHeight - margin - footer - gutter * int(page.size() - 1);
  std::vector<Band> bands;
  int top = margin;
  for (const Comic::Panel& panel : page) {
    bands.push_back({top, room * need(panel) / allNeeds});
    top += bands.back().height + gutter;
  }
  return bands;
}

Canvas drawWords(Artist& artist, const std::vector<std::string>& words, int width, int height) {
  return artist.draw({"", width, height, words});
}

Canvas scaled(const Canvas& picture, float scale, bool mirrored = false) {
  Canvas result(int(picture.width() * scale), int(picture.height() * scale));
  result.stamp(picture, 0, 0, scale, mirrored);
  return result;
}

// Draws a figure in the blocks of four pixels that the fight has.
Canvas drawFigure(Artist& artist, const Comic::Figure& figure) {
  // Described figures are drawn at one size, trimmed and then scaled.
  if (!figure.words.empty())
    return scaled(drawWords(artist, figure.words, 260, 260).trimmed(), figure.size, figure.mirrored);
  // A symbol's size counts before it is enlarged, so its blocks stay four pixels wide: "big" draws
  // it at 51 and enlarges that to at most 204.
  const int side = int(34 * figure.size);
  return scaled(drawWords(artist, {figure.name, "pixel"}, side, side).trimmed(), 4, figure.mirrored);
}

// Side by side, with equal gaps between them and wider ones at the ends.
std::vector<Actor> lineUp(Artist& artist, const Comic::Panel& panel, int height) {
  constexpr int flightHeight = 60;
  std::vector<Actor> actors;
  int free = panelWidth;
  for (const Comic::Figure& figure : panel.figures) {
    Canvas picture = drawFigure(artist, figure);
    free -= picture.width();
    // Feet stand on the ground line, whatever the height of the picture; a flying figure hangs
    // above it.
    const int top = height - ground - picture.height() - (figure.flying ? flightHeight : 0);
    actors.push_back({std::move(picture), 0, top});
  }
  // Each end gets one and a half gaps, which makes the figures' number plus two in all. Two
  // figures 155 wide leave 400, so the gap is 100: they start at 150 and 405, and 150 stays free
  // on the right. If the figures are wider than the panel, the gap is negative and they overlap.
  const int gap = free / int(actors.size() + 2);
  int left = gap * 3 / 2;
  for (Actor& actor : actors) {
    actor.left = left;
    left += actor.picture.width() + gap;
  }
  return actors;
}

void drawBorder(Canvas& canvas, const Colour& colour) {
  for (int y = 0; y < canvas.height(); ++y) {
    for (int x = 0; x < canvas.width(); ++x) {
      // The smallest of the four distances tells how far the pixel is from the nearest edge.
      if (std::min({x, y, canvas.width() - 1 - x, canvas.height() - 1 - y}) < border)
        canvas.at(x, y) = colour;
    }
  }
}

Canvas drawPanel(Artist& artist, const Comic::Panel& panel, int height) {
  Canvas canvas = drawWords(artist, panel.place, panelWidth, height);
  for (const Actor& actor : lineUp(artist, panel, height)) {
    const Canvas shadow = drawShape("glow", findColour("black"), actor.picture.width() + 40, 28);
    // The shadow stays on the ground even under a flying figure. It reaches 20 pixels beyond the
    // figure on both sides.
    canvas.stamp(shadow, actor.left - 20, height - ground - 16);
    canvas.stamp(actor.picture, actor.left, actor.top);
  }
  // Comes last, to cover figures that reach into the edge.
  drawBorder(canvas, *findColour("cream"));
  return canvas;
}

Canvas drawPanels(Artist& artist, const Comic::Page& page) {
  Canvas canvas(pageWidth, pageHeight);
  const std::vector<Band> bands = divide(page);
  for (size_t i = 0; i < page.size(); ++i)
    canvas.stamp(drawPanel(artist, page[i], bands[i].height), margin, bands[i].top);
  return canvas;
}

// Two balloons share the panel's width, and the one that is read first hangs higher.
void drawBalloons(Artist& artist, const Comic::Panel& panel, Band band, int highest, Canvas& canvas) {
  constexpr int tailRoom = 28, stagger = 18;
  // The same line-up as in the panel's picture, so that the tails point at the figures there.
  const std::vector<Actor> actors = lineUp(artist, panel, band.height);
  const int count = int(panel.speeches.size());
  // The caller makes sure that there is at least one speech.
  const int column = panelWidth / count;
  // The highest head of all the figures, not just of the speakers, so that balloons keep clear of
  // the silent ones too.
  int heads = band.height;
  for (const Actor& actor : actors) heads = std::min(heads, actor.top);

  std::vector<Lettering> balloons;
  int top = band.top + band.height;
  for (int i = 0; i < count; ++i) {
    balloons.emplace_back(artist, panel.speeches[i].text, std::min(540, column - 2 * inset));
    // Finds the one top at which every balloon ends above the heads with room for its tail. The
    // second hangs 18 lower, so it needs that much more.
    top = std::min(top, band.top + heads - tailRoom - balloons[i].height() - i * stagger);
  }
  // Staying below the caption or the panel's edge matters more than keeping off the heads.
  top = std::max(top, highest);
  for (int i = 0; i < count; ++i) {
    const size_t speaker = panel.speeches[i].speaker;
    const Actor& actor = actors[speaker];
    // Compares with the other speech. A single speech is compared with itself, so it isn't on the
    // right, and its column is the whole panel.
    const bool isRight = speaker > panel.speeches[count - 1 - i].speaker;
    const int x = margin + actor.left + actor.picture.width() / 2, width = balloons[i].width();
    const int columnLeft = margin + (isRight ? column : 0);
    // Centred over the speaker, but kept inside its column: a balloon 200 wide for a speaker at 60
    // would start at -40 and is moved to 30 in the left column.
    const int left =
        std::max(columnLeft + inset, std::min(x - width / 2, columnLeft + column - inset - width));
    balloons[i].drawBalloon(canvas, left, top + i * stagger, x, band.top + actor.top);
  }
}

Canvas drawText(Artist& artist, const Comic::Page& page) {
  Canvas canvas(pageWidth, pageHeight);
  const std::vector<Band> bands = divide(page);
  for (size_t i = 0; i < page.size(); ++i) {
    // Moves down past the caption, if there is one, and then limits how high the balloons may
    // hang.
    int top = bands[i].top + inset;
    if (!page[i].caption.empty()) {
      const Lettering caption(artist, page[i].caption, panelWidth - 2 * inset);
      caption.drawCaption(canvas, margin + inset, top);
      top += caption.height() + inset / 2;
    }
    if (!page[i].speeches.empty()) drawBalloons(artist, page[i], bands[i], top, canvas);
  }
  return canvas;
}

// The story's figure in its first place, above a plate for the title.
Canvas drawIcon(Artist& artist, const Comic& comic) {
  constexpr int side = 175, plate = 40;
  Canvas icon(side, side);
  // Drawn at twice the size and halved, so that more of the place fits in.
  icon.stamp(drawWords(artist, comic.pages[0][0].place, 2 * side, 2 * (side - plate)), 0, 0, 0.5f);
  Canvas figure = drawFigure(artist, comic.icon);
  // Up to 115 high, a figure keeps its size. From there to 160 it shrinks to three quarters, and
  // above that to half.
  if (figure.height() > side - plate - 20) figure = scaled(figure, figure.height() > 160 ? 0.5f : 0.75f);
  // The feet stand 8 pixels above the plate.
  icon.stamp(figure, (side - figure.width()) / 2, side - plate - 8 - figure.height());
  icon.stamp(drawShape("fill", findColour("night"), side, plate), 0, side - plate);
  drawBorder(icon, *findColour("blue"));
  return icon;
}

std::string recipeOf(const std::vector<std::string>& words) {
  std::string recipe;
  for (const std::string& word : words) recipe += " " + word;
  return recipe;
}

// Holds every field of the figure, since each of them changes how it is drawn or placed.
std::string recipeOf(const Comic::Figure& figure) {
  return " " + figure.name + recipeOf(figure.words) + " " + std::to_string(figure.size) +
         (figure.mirrored ? " mirrored" : "") + (figure.flying ? " flying" : "");
}

std::string recipeOf(const Comic::Page& page) {
  std::string recipe;
  for (const Comic::Panel& panel : page) {
    recipe += " panel" + recipeOf(panel.place) + " > " + panel.caption;
    for (const Comic::Figure& figure : panel.figures) recipe += recipeOf(figure);
    for (const Comic::Speech& speech : panel.speeches)
      recipe += " " + std::to_string(speech.speaker) + ": " + speech.text;
  }
  return recipe;
}

}  // namespace

// The functions hold their own copies of the comic or page, so the drawings don't depend on the
// given comic staying alive.
void addComicDrawings(const Comic& comic, std::vector<Drawing>& drawings) {
  // Padded to two digits: 7 becomes 07, and 12 stays.
  const std::string number = (comic.number < 10 ? "0" : "") + std::to_string(comic.number);
  drawings.push_back({"Assets/story/icon/comic_" + number + "_on.png",
                      recipeOf(comic.pages[0][0].place) + recipeOf(comic.icon),
                      [comic](Artist& artist) { return drawIcon(artist, comic); }});

  // Only the pages depend on this; the icon has the same folder for every comic.
  const std::string folder = comic.isShipped ? "Assets/story/" : "images/Assets/story/";
  int pageNumber = 0;
  for (const Comic::Page& page : comic.pages) {
    const std::string name = comic.fileName + std::to_string(++pageNumber);
    // Both pictures share the whole page's recipe, words included, because captions and speeches
    // also change the heights of the panels.
    drawings.push_back({folder + "image/" + name + ".jpg", recipeOf(page),
                        [page](Artist& artist) { return drawPanels(artist, page); }});
    drawings.push_back({folder + "text_en/" + name + ".png", recipeOf(page),
                        [page](Artist& artist) { return drawText(artist, page); }});
  }
}
