#include "qel/gameplay/events/activity/play/stage/StageActivityMap.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/effects/Effects.h"

StageActivityDifficult::StageActivityDifficult(const std::string& id, int index)
    : _config(ConfigReader::requireRecordById("StageActivityDiff", id)), _index(index) {}

StageActivityPoint::StageActivityPoint(const std::string& id, int index, StageActivityMap* owner)
    : _config(ConfigReader::requireRecordById("StageActivityPoint", id)), _index(index), _owner(owner) {
  for (const Value& diffId : _config["Diffs"].items())
    _difficults.push_back(make<StageActivityDifficult>(diffId.asText(), static_cast<int>(_difficults.size()) + 1));
}

void StageActivityPoint::synchronize(const Value& data) {
  for (const auto& [diffId, state] : data.entries())
    if (StageActivityDifficult* difficult = getDifficultById(diffId)) {
      difficult->_maxScore = state["maxScore"].asInt();
      difficult->_extraArray = state["chosen"];
    }
  unlockDifficults();
}

void StageActivityPoint::setIsOpen(bool isOpen) {
  _isOpen = isOpen;
  unlockDifficults();
}

void StageActivityPoint::unlockDifficults() {
  for (bool isReached = _isOpen; const Ref<StageActivityDifficult>& difficult : _difficults)
    difficult->_isUnlock = std::exchange(isReached, difficult->isPass());
}

std::string StageActivityPoint::getName() const { return Strings::get(_config["Name"].text()); }

StageActivityDifficult* StageActivityPoint::getDifficultById(std::string_view diffId) const {
  const auto found = std::ranges::find_if(_difficults, [diffId](const auto& one) { return one->getId() == diffId; });
  return found == _difficults.end() ? nullptr : found->get();
}

StageActivityMap::StageActivityMap(const std::string& id, BaseActivity* owner)
    : _config(ConfigReader::requireRecordById("StageActivityMap", id)), _owner(owner) {
  for (const Value& pointId : _config["SubPoint"].items())
    _points.push_back(make<StageActivityPoint>(pointId.asText(), getPointCount() + 1, this));
}

void StageActivityMap::synchronize(const Value& data) {
  for (const auto& [id, state] : data.entries())
    if (StageActivityPoint* point = getPointById(id)) point->synchronize(state);
}

void StageActivityMap::setPointOpenStatus(const Value& data) {
  if (!data.has("openMaxOpint")) return;
  for (const Ref<StageActivityPoint>& point : _points)
    if (point->getIndex() <= data["openMaxOpint"].asInt() + 1) point->setIsOpen(true);
}

StageActivityPoint* StageActivityMap::getPointByIndex(int index) const {
  return index >= 1 && index <= getPointCount() ? _points[index - 1].get() : nullptr;
}

StageActivityPoint* StageActivityMap::getPointById(std::string_view id) const {
  const auto found = std::ranges::find_if(_points, [id](const auto& one) { return one->getId() == id; });
  return found == _points.end() ? nullptr : found->get();
}

int StageActivityMap::getOpenMaxPointIndex() const {
  for (int index = getPointCount(); index > 1; --index)
    if (getPointByIndex(index)->isUnlock()) return index;
  return 1;
}

int StageActivityMap::getNewOpenPointIndex() const {
  for (const Ref<StageActivityPoint>& point : _points)
    if (point->isUnlock() &&
        std::ranges::any_of(point->getDifficultList(), [](const auto& one) { return one->isNewOpen(); }))
      return point->getIndex();
  return getOpenMaxPointIndex();
}

std::string StageActivityMap::getName() const { return Strings::get(_config["MapName"].text()); }

StageActivityMap::BuffDetails StageActivityMap::getBuffDetails(int level) const {
  BuffDetails details;
  if (getBuff().empty()) return details;
  for (const Value& effectId : ConfigReader::requireRecordById("Skill", getBuff())["AttrEffect"].items())
    if (const auto effect = AttrEffectFormula::getAttrMapByEffectId(effectId.text(), level))
      for (const AttrEffect& attr : effect->attrList) details[attr.target][attr.attrType] += attr.attrNum;
  return details;
}
