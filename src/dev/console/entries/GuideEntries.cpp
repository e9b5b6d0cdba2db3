// Entries that mark guides as seen, and end the one that runs.
#include "dev/console/DebugBox.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "story/StoryDirector.h"
#include "story/guide/GuideAgent.h"
#include "vosk/Injector.h"

namespace {

// Each row gives an entry's name and the key saved for its guide. Both makeGuideEntries and
// passAllGuides walk this table, so a new row gets its own entry and is covered by PassAllGuide
// too.
constexpr std::pair<const char*, const char*> kSingleGuides[] = {
    {"PassArena", "arenaGuide"},
    {"PassArtifact", "artifactGuide"},
    {"PassStrengthLevel", "strengthLevelGuide"},
    {"PassStrengthStar", "strengthStarAndSkillGuide"},
    {"PassSpStage", "spStageGuide"},
    {"PassEquip", "equipGuide"},
    {"PassTask", "taskGuide"},
    {"PassClubApply", "clubApplyGuide"},
    {"PassClubDonate", "clubDonateGuide"},
    {"PassEliteStage", "eliteStageGuide"},
    {"PassLadderGuide", "ladderGuide"},
    {"PassMythGuide", "mythGuide"},
    {"PassTeamBattle", "teamBattleGuide"},
};
constexpr const char* kChapterOneGuides[] = {"chapterOneGuide_1", "chapterOneGuide_2"};
// Guides that have neither an entry of their own nor a row in the table "Guide". Some were saved under a second
// spelling.
constexpr const char* kOtherGuides[] = {"artifactTourGuide",   "cramSchoolGuide", "heritageGuid",
                                        "newEquipAttchhGuide", "newEquipGuide",   "schoolLabGuid"};

story::GuideAgent& getGuideAgent(const DebugBox& box) {
  return box.getInjector()->getInstance<story::StoryDirector>()->getGuideAgent();
}

// The handler keeps the span and not the keys, so the array behind it must outlive the entry. Both
// callers pass memory of the constexpr tables above, which lasts as long as the program.
DebugViewTemplate makePassEntry(const char* name, std::span<const char* const> keys) {
  return {.name = name, .onClick = [keys](DebugBox& box, const Value&) {
            for (const char* key : keys) getGuideAgent(box).saveGuideStep(key);
            getGuideAgent(box).stop();
          }};
}

// Collects the keys in one map and hands them over in a single call. A key that is in a table here
// and also in "Guide" is simply set twice.
void passAllGuides(DebugBox& box, const Value&) {
  Value keys = Value::map();
  for (const auto& [name, key] : kSingleGuides) keys.set(key, true);
  for (const char* key : kChapterOneGuides) keys.set(key, true);
  for (const char* key : kOtherGuides) keys.set(key, true);
  for (const std::string& id : ConfigReader::getKeysOfTable("Guide")) keys.set(id, true);
  box.getInjector()->getInstance<CustomDataSystem>()->setValues(PrefixType::kGuide, keys);
  getGuideAgent(box).stop();
}

}  // namespace

DebugGroup makeGuideEntries() {
  DebugGroup group{
      "Guides",
      {{.name = "PassAllGuide", .onClick = passAllGuides}, makePassEntry("PassChapterOne", kChapterOneGuides)}};
  // The binding has to stay a reference: &key then points into kSingleGuides, and {&key, 1} is a
  // span of that one key. With a copy, the handler would keep a pointer to a loop variable that is
  // gone.
  for (const auto& [name, key] : kSingleGuides) group.entries.push_back(makePassEntry(name, {&key, 1}));
  return group;
}
