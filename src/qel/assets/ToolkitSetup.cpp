#include "qel/assets/ToolkitSetup.h"

#include "engine/anim/Clip.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/StandIns.h"
#include "engine/files/Files.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Log.h"
#include "qel/assets/clips/AssetPreloader.h"
#include "qel/assets/clips/CommandParser.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/base/text/LanguageEnv.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/ClickSound.h"
#include "qel/utils/SafeArea.h"
#include "vosk/ClickRunner.h"

void ToolkitSetup::userInject() {
  applySafeArea();
  const LanguageEnum language = LanguageEnv::getCurrentLanguage();
  GameStyle::loadFonts(LanguageEnv::getName(language));
  if (Files::getLanguagePrefix() != LanguageEnv::getPrefix(language)) {
    Files::setLanguagePrefix(LanguageEnv::getPrefix(language));
    // Drops the pictures of the previous language, which would otherwise still be shown.
    Pictures::collectGarbage();
  }
  StandIns::setCaptionSource([](const std::string& caption) {
    // Only captions that begin with "Art_" are keys of texts. All others are signs that everybody reads, such as "SSR"
    // or "1".
    return caption.starts_with("Art_") ? Strings::get(caption) : caption;
  });
  Clip::setScriptEnabler(enableFrameScripts);
  setClickRunner([](const Callback<void()>& click) { qelAudio::playClick("Se_Click_Common_1", click); });
  dunmar::setAssetLoader(make<AssetPreloader>());
  Layouts::setStyleSource([](Node& text, std::string_view style) {
    if (!GameStyle::applyTextStyle(text, style))
      logWarning("no caption effect \"{}\"; TextEffects.cpp lists them", style);
  });
}
