#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/player/Kinds.h"
#include "game/stage/actors/Character.h"

class Animation;
class BuffAura;
class HeroFigure;
class HitSparks;
class SpeechBubble;
class SpiritGlow;
class Sprite;

namespace Model {

class Monster;
class Shadow;

// The player's hero. On a stage he walks, climbs and strikes, and tells the stage when each has ended; other
// screens only let him run where he stands.
class Hero : public Character {
 public:
  using Callback = std::function<void()>;

  Hero();
  ~Hero() override;

  static Hero* create(E_PLACE place) { return make<Hero>(place); }
  virtual bool init(E_PLACE place);
  using Character::init;
  void onExit() override;

  // --- What the stage hears ---------------------------------------------------------------------------
  // His next strike has found the monster dead.
  void setAttackCallBackListener(Callback callback) { _onMonsterDead = std::move(callback); }
  // He stands before the monster.
  void setMoveCallBackListener(Callback callback) { _onArrived = std::move(callback); }
  // He has left the screen for the next floor.
  void setUpstairsCallBackListener(Callback callback) { _onUpstairs = std::move(callback); }
  // A monster takes so many hits that a buff would help; once for each monster.
  void setAttackCountCallBackListener(Callback callback) { _onLongFight = std::move(callback); }

  // --- Looks and motions (Hero.cpp) -------------------------------------------------------------------
  // Dresses him anew in what he wears now, from his next motion on. The first does nothing in the devil
  // world, the second only works there. A skin and a weapon can be tried on; 0 means the player's own.
  void setMotion(int skin, int weapon);
  void setMotionDevil(bool withoutMount);
  // What he wears or his attack speed has changed: his next motion or strike takes it up.
  void setChangeParts() { _partsChanged = true; }

  // At the start of a floor he stands left of the screen, else before the monster.
  void setPositionHero(const Node* stage, float battleHeight);
  // Seats him on his wolf for the way, or lets him get off for a fight.
  void setPositionDevilHeroChange(bool moving);

  // Runs where he stands, without an end.
  void actionRun();
  // Walks to the next monster: in from the left at the start of a floor, else on the spot. The prison has no
  // floors and says which it is.
  void actionMove();
  void actionMoveDungeon(bool walksIn);
  void actionMoveUpstairs();
  void heroStopAllAction();

  // --- The fight (HeroAttack.cpp) ---------------------------------------------------------------------
  // Strikes at once and then at the attack speed, until a strike finds the monster dead.
  void actionAttack(Monster& monster);
  void actionAttackContinue();
  // The blow of the gavel relic, which lands a second later.
  void actionAttackGavel();
  void actionWeaponEffect();
  void actionSkinEffect();

  void setShowDamage(bool on) { _showsDamage = on; }
  bool isShowDamage() const { return _showsDamage; }
  void setShowSkinAttackEffect(bool on) { _showsSkinEffect = on; }
  void setShowWeaponAttackEffect(bool on) { _showsWeaponEffect = on; }

  // With the infinite artifacts comes the death blow, a stronger strike that needs time to get ready.
  void actionDeathBlowActive();
  bool isDeathBlowActive() const { return isUpdating(); }
  // The seconds that a death blow needs to get ready.
  double getDeathBlowCoolDown() const;
  // Rolls for a death blow; the damage stays as it is when none comes.
  std::string getAttackDeathBlowDamage(std::string damage);
  void update(float seconds) override;

  // --- Around him (HeroEffects.cpp) -------------------------------------------------------------------
  void setTalkShow(bool visible);
  // The text stays until setTalkAuto lets him chatter again.
  void setTalk(const std::string& text);
  void setTalkAuto();

  // The player has the buff for the seconds, and an aura shows it. Buff 0 is none.
  void onPrincessBuff(E_PRINCESS_BUFF buff, float seconds);
  void onGatekeeperBuff(E_GATEKEEPER_BUFF buff, float seconds);
  void setSpiritBuff(bool on);
  void showItemFeverFx();
  void hideItemFeverFx();
  void setShowRing();
  void setHideRing();

 private:
  // A copy, since a listener may replace itself.
  static void tell(Callback callback) {
    if (callback) callback();
  }

  void initShadow();
  void initEffects();
  void dressIfChanged();
  // Ends what he did and sets his legs going; gives the seconds of a step.
  float startWalking();
  float standingX(float stageWidth) const;

  void countHit();
  void recommendBuffAfter(int hits);
  void applyPetEquipment(std::string& damage) const;
  void strikeWithShadow(const std::string& damage, bool critical);
  void playStrikeSound(bool critical) const;

  Callback _onMonsterDead;
  Callback _onArrived;
  Callback _onUpstairs;
  Callback _onLongFight;

  std::unique_ptr<HeroFigure> _figure;
  bool _partsChanged = true;

  // The stage keeps the monster for as long as the hero; the monster holds the hero.
  Monster* _monster = nullptr;
  bool _showsDamage = true;
  bool _showsSkinEffect = true;
  bool _showsWeaponEffect = true;
  float _sinceDeathBlow = 0;
  bool _deathBlowReady = false;
  // The strike that is being dealt is one.
  bool _isDeathBlow = false;

  // The devil world has none of these three.
  Shadow* _shadow = nullptr;
  HitSparks* _sparks = nullptr;
  Sprite* _ring = nullptr;

  SpeechBubble* _bubble = nullptr;
  // These come with their first use.
  BuffAura* _princessAura = nullptr;
  BuffAura* _gatekeeperAura = nullptr;
  Sprite* _princessFlash = nullptr;
  RefPtr<Animation> _flash;
  SpiritGlow* _spirit = nullptr;
  Sprite* _fever = nullptr;
  RefPtr<Animation> _gavel;
};

}  // namespace Model
