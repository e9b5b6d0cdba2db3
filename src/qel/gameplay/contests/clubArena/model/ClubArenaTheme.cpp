#include "qel/gameplay/contests/clubArena/model/ClubArenaTheme.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

void ClubArenaThemeEntry::sync(const Value& record) {
  _self.sync(record["selfRank"]);
  _self.sync(record["pr"]);
  _rivals.sync(record["rivals"]);
  if (record["lb"]) _ranks.synchronize(record);
}

const Value& ClubArenaThemeEntry::getConfig() const { return ConfigReader::getRecordById("ClubArenaTheme", _id); }

std::string ClubArenaThemeEntry::getName() const { return Strings::get(getConfig()["Name"].text()); }

void ClubArenaTheme::syncByList(const Value& themes) {
  std::vector<Ref<ClubArenaThemeEntry>> list;
  for (const Value& record : themes.items()) {
    ClubArenaThemeEntry* known = getThemeById(record["id"].text());
    list.push_back(known ? Ref<ClubArenaThemeEntry>(known) : make<ClubArenaThemeEntry>(record["id"].asText()));
    list.back()->sync(record);
  }
  _themes = std::move(list);
}

ClubArenaThemeEntry* ClubArenaTheme::getThemeById(std::string_view id) const {
  const auto found = std::ranges::find_if(_themes, [&](const auto& theme) { return theme->getId() == id; });
  return found == _themes.end() ? nullptr : found->get();
}
