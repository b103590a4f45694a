/*
 * Writes the caster's feed: at each beat update() takes the next text key, puts it at the front of
 * _lines and reloads the table, which turns keys into texts only while it builds its cells. The
 * current type decides which list of keys is read. The start event sets START, and from then on
 * the leader's section moves the type through MIDDLE and END to GOAL, one step a frame at most.
 * ADS comes from its own event, and no step leads on from it, so it lasts until the next start.
 */
#include "game/race/UIRaceCommentary.h"

#include "engine/base/Random.h"
#include "game/race/EventRaceManager.h"
#include "game/race/RaceViews.h"

namespace {

constexpr size_t mostLines = 20;
constexpr float rowHeight = 30;

// What fills the places of a line: the lanes, or the names, of the horses with these ranks.
struct Mention {
  // One or two ranks, since getText() fills two places at most.
  std::vector<int> ranks;
  bool isByName = false;
};

// A key that isn't listed here has its text shown without filling. The ranks {1, 1} put the leader
// into both places of a line.
const std::map<std::string, Mention> mentions = {
    {"t_ui_event_race_caster_start_03", {{1}}},      {"t_ui_event_race_caster_middle_05", {{1}}},
    {"t_ui_event_race_caster_start_04", {{2, 3}}},   {"t_ui_event_race_caster_middle_03", {{2, 3}}},
    {"t_ui_event_race_caster_end_04", {{2, 3}}},     {"t_ui_event_race_caster_middle_02", {{1, 1}}},
    {"t_ui_event_race_caster_end_03", {{1, 1}}},     {"t_ui_event_race_caster_goal_02", {{1}, true}},
    {"t_ui_event_race_caster_goal_04", {{1}, true}}, {"t_ui_event_race_caster_goal_03", {{1, 1}, true}}};

}  // namespace

UIRaceCommentary::~UIRaceCommentary() {
  EventRaceManager::unSubAllEvents(this);
}

bool UIRaceCommentary::init(Size size) {
  if (!Node::init()) return false;
  setContentSize(size);
  setLoadTextKey();
  _table = ui::put(this, TableView::create(this, size), {}, {0, 0});
  auto* race = EventRaceManager::getInstance();
  race->subRaceStartEvent(EventRaceManager::listener(this, &UIRaceCommentary::onEventClickStart));
  race->subAdsEvent(EventRaceManager::listener(this, &UIRaceCommentary::onEventClickAds));
  startUpdate();
  return true;
}

void UIRaceCommentary::setLoadTextKey() {
  constexpr struct {
    Type type;
    const char* count;
    const char* keys;
  } lists[] = {{READY, "comment_ready_count", "t_ui_event_race_caster_ready_%02d"},
               {START, "comment_start_count", "t_ui_event_race_caster_start_%02d"},
               {MIDDLE, "comment_middle_count", "t_ui_event_race_caster_middle_%02d"},
               {END, "comment_end_count", "t_ui_event_race_caster_end_%02d"},
               {GOAL, "comment_goal_count", "t_ui_event_race_caster_goal_%02d"},
               {TALK, "comment_talk_count", "t_ui_event_race_caster_talk_%02d"},
               {ADS, "comment_ads_count", "t_ui_event_race_caster_double_%02d"}};
  const Json settings = EventRaceManager::getSettings();
  for (const auto& list : lists) {
    // The numbers start at 1, so a count of 3 tries _01, _02 and _03. A number without a text is
    // left out, and the others close up in their order.
    for (int number = 1; number <= settings[list.count].toCount(); ++number) {
      const std::string key = SafeFormat::fill(list.keys, number);
      if (!ui::text(key).empty()) _keys[list.type].push_back(key);
    }
  }
}

void UIRaceCommentary::update(float seconds) {
  _timer += seconds;
  // Comes before the timer, so that a line due in this frame is already taken from the new phase.
  if (EventRaceManager::getInstance()->isGameRunning()) checkCommentType();
  if (_timer < (_type == READY ? 1.0f : 0.5f)) return;
  _timer = 0;
  const std::string key = getCurrentComment();
  if (key.empty()) return;
  _lines.push_front(key);
  ++_index;
  // New lines go in at the front, so the back holds the oldest one: the 21st line pushes out the
  // first.
  if (_lines.size() > mostLines) _lines.pop_back();
  _table->reload();
}

void UIRaceCommentary::setType(Type type) {
  _type = type;
  _index = 0;
}

void UIRaceCommentary::checkCommentType() {
  const InfoEventRaceHorse* leader = EventRaceManager::getInstance()->getInfoHorseByCurrentRank(1);
  if (!leader) return;
  const raceCourse::Phase phase = raceCourse::phaseAt(leader->getCurrentSection());
  // Uses >= because a leader already beyond MIDDLE must still leave START; the next frame then
  // takes it on to END.
  if (_type == START && phase >= raceCourse::MIDDLE) {
    setType(MIDDLE);
  } else if (_type == MIDDLE && phase == raceCourse::END) {
    setType(END);
  } else if (_type == END && leader->isComplateRace()) {
    setType(GOAL);
  }
}

std::string UIRaceCommentary::getCurrentComment() {
  if (_index < _keys[_type].size()) return _keys[_type][_index];
  // The beat that finds the list at its end stays silent, and the next one starts over: three keys
  // give three lines and a pause, every four seconds.
  if (_type == READY) _index = 0;
  const bool isUnderWay = _type == START || _type == MIDDLE || _type == END;
  const std::vector<std::string>& talk = _keys[TALK];
  // Once its own lines are used up, a phase of the race goes on with random small talk, which may
  // repeat. GOAL and ADS fall silent instead.
  return isUnderWay && !talk.empty() ? talk[Random::between(0, static_cast<int>(talk.size()) - 1)] : "";
}

std::string UIRaceCommentary::getText(const std::string& key) {
  const auto found = mentions.find(key);
  if (found == mentions.end()) return ui::text(key);
  std::vector<std::string> words;
  for (const int rank : found->second.ranks) {
    const InfoEventRaceHorse* horse = EventRaceManager::getInstance()->getInfoHorseByCurrentRank(rank);
    // Without a horse at that rank, or without its name, the row stays blank rather than showing a
    // gap in the sentence.
    if (!horse) return "";
    words.push_back(found->second.isByName ? horse->getName() : std::to_string(horse->getIdx()));
    if (words.back().empty()) return "";
  }
  return words.size() == 1 ? ui::text(key, words[0]) : ui::text(key, words[0], words[1]);
}

Size UIRaceCommentary::tableCellSizeForIndex(TableView*, int) {
  return {width(), rowHeight};
}

TableViewCell* UIRaceCommentary::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  // The table learns of an emptied feed only with the next line.
  if (index >= std::ssize(_lines)) return cell;
  const Size box(width() - 10, rowHeight);
  ui::put(cell, raceViews::line(getText(_lines[index]), 24, raceViews::cream, box, Align::start), {10, 0},
          {0, 0});
  return cell;
}

void UIRaceCommentary::onEventClickStart() {
  _lines.clear();
  // The timer runs on, but the beat drops from 1 to 0.5 seconds, so the first line of the race may
  // come at once.
  setType(START);
}

void UIRaceCommentary::onEventClickAds(E_RACE_ADS type) {
  if (type == E_RACE_ADS::DOUBLE_REWARD) setType(ADS);
}
