#include "engine/RenderBack.h"

namespace RenderBack {

void open(const StageOptions&) {}
void close() {}
void pumpEvents() {}
void draw(Node*, Node*) {}
bool wantsFrame() { return false; }
bool savePicture(const std::string&) { return false; }
void startTyping(const Rect&) {}
void stopTyping() {}
void copyToClipboard(std::string_view) {}
std::string pasteFromClipboard() { return {}; }

}  // namespace RenderBack
