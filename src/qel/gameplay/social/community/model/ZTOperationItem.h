#pragma once

#include <string>

#include "foundation/Value.h"

// A community button as the server describes it.
class ZTOperationItem {
 public:
  struct Button {
    std::string_view type, normal, pressed, translateId;
  };

  explicit ZTOperationItem(const Value& entry)
      : _url(entry["url"].asText()),
        _type(entry["type"].asText()),
        _buttonId(entry["buttonId"].asText()),
        _endTime(entry["endTime"].asInt()),
        _red(entry["red"].isOn()),
        _hasReward(entry["reward"].isOn()) {}

  const std::string& getUrl() const { return _url; }
  const std::string& getType() const { return _type; }
  const std::string& getButtonId() const { return _buttonId; }
  // Returns the second of the server's clock at which the button disappears; 0 for never.
  int64_t getEndTime() const { return _endTime; }
  bool hasRed() const { return _red; }
  void setRed(bool red) { _red = red; }
  // True if this button still brings the reward for the first visit to the community.
  bool hasReward() const { return _hasReward; }
  void setRewardTaken() { _hasReward = false; }

  // Returns how the button looks; null for an unknown type.
  const Button* getButton() const {
    for (const Button& button : kButtons)
      if (button.type == _type) return &button;
    return nullptr;
  }
  // True if the button is shown now. Its link must lead into the game or to an https page.
  bool isShown(int64_t now) const {
    return getButton() && (_endTime == 0 || now < _endTime) &&
           (_url.starts_with("view://") || _url.starts_with("https://"));
  }

 private:
  static constexpr Button kButtons[] = {
      {"1", "button_kefu_normal.png", "button_kefu_pressed.png", "ZTAPI_GS"},
      {"2", "button_jingchaishijian_normal.png", "button_jingchaishijian_press.png", "ZTAPI_JCSJ"},
      {"3", "button_dalibao_normal.png", "button_dalibao_pressed.png", "ZTAPI_LBZG"},
      {"4", "button_shiming_normal.png", "button_shiming_pressed.png", "ZTAPI_SJBD"},
      {"5", "button_shequ_normal.png", "button_shequ_press.png", "MainPage_Btn_Community"},
  };

  std::string _url, _type, _buttonId;
  int64_t _endTime;
  bool _red, _hasReward;
};
