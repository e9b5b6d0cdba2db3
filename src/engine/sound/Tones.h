#pragma once

#include <string>
#include <string_view>

// Makes short sounds for names that have no file. Each line of assets/sound/tones.xml and tones.<feature>.xml pairs
// words in a sound's name with a few notes.
namespace Tones {

// Returns the sound as the content of a WAV file, or an empty string if no line fits the name.
std::string find(std::string_view soundName);
void forgetAll();

// Returns the content of a WAV file with notes such as "880:60 1320:90": Hz and milliseconds, one after the other.
// "600>200:120" glides from one pitch to another, and "~3000:80" is noise below 3000 Hz. Empty if a note can't be read.
std::string render(std::string_view notes, float volume);

}  // namespace Tones
