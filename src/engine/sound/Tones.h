#pragma once

#include <string>
#include <string_view>

// Short made sounds for those that have no file: assets/sound/tones.xml pairs words in a sound's name
// with a few notes.
namespace Tones {

// As a WAV file; empty when no line fits the name.
std::string find(std::string_view soundName);
void forgetAll();

// "880:60 1320:90": notes in Hz and milliseconds, one after the other; "600>200:120" glides, "~3000:80"
// is noise below that height.
std::string render(std::string_view notes, float volume);

}  // namespace Tones
