/*
 * Connects the story director to the logged-in player. On injection the system hands the director
 * an adapter, which reads the nickname from the player's data and keeps marks as switches in the
 * custom data.
 */
#include "qel/gameplay/campaign/story/controller/StoryMemorySystem.h"

#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "story/StoryDirector.h"
#include "vosk/Injector.h"

namespace {

// Holds both systems weakly, so it doesn't keep them alive. Once they are gone, the name is empty,
// marks read as unset and new marks are dropped.
class LoggedInPlayer : public story::StoryPlayer {
 public:
  explicit LoggedInPlayer(Injector& injector)
      : _develop(injector.getInstance<DevelopSystem>()), _customData(injector.getInstance<CustomDataSystem>()) {}

  std::string getNickName() const override { return _develop ? _develop->getPlayer()->getNickName() : ""; }
  bool hasMark(Mark mark, std::string_view name) const override {
    return _customData && _customData->getValue(prefixOf(mark), keyOf(mark, name)).isOn();
  }
  void setMark(Mark mark, std::string_view name) override {
    if (_customData) _customData->setValue(prefixOf(mark), keyOf(mark, name), true, true);
  }

 private:
  static PrefixType prefixOf(Mark mark) { return mark == Mark::kGuideDone ? PrefixType::kGuide : PrefixType::kGlobal; }
  // Seen stories share the global prefix with other marks, so "story_" keeps them apart: "intro"
  // is stored as "story_intro". Changing a key would lose marks already saved.
  static std::string keyOf(Mark mark, std::string_view name) {
    return (mark == Mark::kStorySeen ? "story_" : "") + std::string(name);
  }

  WeakRef<DevelopSystem> _develop;
  WeakRef<CustomDataSystem> _customData;
};

}  // namespace

void StoryMemorySystem::userInject() {
  getInjector()->getInstance<story::StoryDirector>()->setPlayer(make<LoggedInPlayer>(*getInjector()));
}
