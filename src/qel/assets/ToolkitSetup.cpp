#include "qel/assets/ToolkitSetup.h"

#include "engine/Layouts.h"
#include "foundation/Log.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/base/text/LanguageEnv.h"
#include "qel/utils/SafeArea.h"

void ToolkitSetup::userInject() {
  applySafeArea();
  GameStyle::loadFonts(LanguageEnv::getName(LanguageEnv::getCurrentLanguage()));
  Layouts::setStyleSource([](Node& text, std::string_view style) {
    if (!GameStyle::applyTextStyle(text, style)) logWarning("no caption effect \"{}\"; TextEffects.cpp lists them", style);
  });
}
