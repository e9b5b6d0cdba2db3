#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"
#include "foundation/Ref.h"

class Node;

struct TextEffectOptions {
  float fontSize = 0;         // 0 takes the effect's own; an effect that has none keeps the label's size
  std::string_view fontName;  // only for effects that let the caller choose
  bool isBig = false;
  bool autoSize = false;      // centres the caption on its parent; most effects ignore this
  bool notAdjustPos = false;  // for setNewButtonTextEffect, which centres unless told otherwise
};

// The looks of captions, for labels and buttons. Other nodes stay as they are, unless a comment says otherwise. Layouts
// name the looks with style="yellowBtn".
namespace GameStyle {

void setYellowBtnTextEffect(Node* text, const TextEffectOptions& options = {});
void setBlueBtnTextEffect(Node* text, const TextEffectOptions& options = {});
void setBigYellowBtnTextEffect(Node* text, const TextEffectOptions& options = {});
void setBigBlueBtnTextEffect(Node* text, const TextEffectOptions& options = {});
void setSmallYellowBtnTextEffect(Node* text, const TextEffectOptions& options = {});
void setSmallBlueBtnTextEffect(Node* text, const TextEffectOptions& options = {});
void setYellowBigButtonTextEffect(Node* text, const TextEffectOptions& options = {});
void setBlueBigButtonTextEffect(Node* text, const TextEffectOptions& options = {});
void setNewButtonTextEffect(Node* text, const TextEffectOptions& options = {});
void setTabNormalTextEffect(Node* text, const TextEffectOptions& options = {});
void setTabPressTextEffect(Node* text, const TextEffectOptions& options = {});
void setNewTabPressTextEffect(Node* text, const TextEffectOptions& options = {});
void setLeftTabBtnNormalTextEffect(Node* text, const TextEffectOptions& options = {});
void setLeftTabBtnPressTextEffect(Node* text, const TextEffectOptions& options = {});
void setTitleTextEffect(Node* text, const TextEffectOptions& options = {});
void setYellowTextEffect(Node* text, const TextEffectOptions& options = {});
void setCombatTextEffect(Node* text, const TextEffectOptions& options = {});
void setChampionRankTextEffect(Node* text, const TextEffectOptions& options = {});

// Show a name in the colour of a quality. The first function sets the letters' colour, the other two tint the whole
// node, whatever its kind.
void setQualityTextEffect(Node* text, int quality = 1);
void setQualityText(Node* text, int quality);
void setNewQualityText(Node* text, int quality);

// Gives the name of a relation between heroes the look of the relation's level, 0 to 3.
void setRelationNameEffect(Node* text, int level = 0);
inline void setRelationNameEffectNew(Node* text, int level = 0) { setRelationNameEffect(text, level); }
// Gives a label the look of a difficulty from 1 to 5. Other numbers leave the label as it is.
void setEquipStageLabelEffect(Node* label, int difficulty);

struct EquipSkillDescStyle {
  std::string fontName;
  float fontSize;
  std::string fontColor1, fontColor2;
};
EquipSkillDescStyle getEquipSkillDescStyle(float fontSize = 20, std::string_view color1 = "#232e3f",
                                           std::string_view color2 = "#78f10c");
// Returns a panel of this width, as high as its text: markup, or plain text in the usual `EquipSkillDescStyle`.
Ref<Node> createEquipSkillDescPanel(std::string_view text, float width);

// Gives a text the look that layouts call by this name, such as "yellowBtn" or "title". Returns false if the name is
// unknown.
bool applyTextStyle(Node& text, std::string_view style);
// Returns all names that `applyTextStyle` knows.
std::vector<std::string_view> getTextStyles();

}  // namespace GameStyle
