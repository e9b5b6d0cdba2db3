#include "tests/support/ScreenFaults.h"

#include <algorithm>
#include <cctype>

#include "engine/nodes/RichText.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"

namespace {

// Points by which a text may stick out of its box. Outlines and the room around letters need them.
constexpr float kSlack = 5;

Vec2 middleOfBox(const Rect& box) { return box.middle(); }
bool sticksOutSideways(const Rect& inner, const Rect& outer) {
  return inner.x < outer.x - kSlack || inner.right() > outer.right() + kSlack;
}
bool sticksOutUpright(const Rect& inner, const Rect& outer) {
  return inner.y < outer.y - 2 * kSlack || inner.top() > outer.top() + 2 * kSlack;
}

bool liesIn(const Node* node, const Node& outer) {
  while (node && node != &outer) node = node->getParent();
  return node != nullptr;
}

// True for a text key or markup that should have been replaced: "Shop_Title", "@Shop_Title", "${name}", "<font".
bool isRawText(std::string_view text) {
  if (text.find("${") != text.npos || text.find("<font") != text.npos || text.find("</") != text.npos) return true;
  if (text.starts_with('@')) text.remove_prefix(1);
  auto isKeyLetter = [](unsigned char c) { return std::isalnum(c) || c == '_'; };
  return text.find('_') != text.npos && std::isupper(static_cast<unsigned char>(text[0])) &&
         std::ranges::all_of(text, isKeyLetter);
}

class Inspection {
 public:
  explicit Inspection(const Node& view) : _view(view) {
    visit(view, {_window, nullptr});
    findCollisions();
  }
  std::vector<std::string> faults;

 private:
  struct Surroundings {
    Rect sight;
    // The innermost list that holds the node, or null.
    const ScrollView* list;
    // True while the node, or one that holds it, moves. Its place isn't judged then.
    bool isPassing = false;
  };
  struct Letters {
    const Node* label;
    Rect box;
  };

  void visit(const Node& node, Surroundings around) {
    if (!node.isVisible() || node.getOpacity() < 128 || node.getScaleX() == 0) return;
    around.isPassing |= node.getNumberOfRunningActions() > 0 && &node != &_view;
    if (node.isTouchEnabled() && &node != &_view) checkButton(node, around);
    if (auto* text = dynamic_cast<const Text*>(&node)) checkLabel(*text, around);
    if (auto* text = dynamic_cast<const RichText*>(&node)) checkWords(node, text->getPlainText(), true, around);
    if (auto* list = dynamic_cast<const ScrollView*>(&node)) {
      // A list places its items only when its container is asked for.
      list->getInnerContainer();
      around = {around.sight.intersection(node.getWorldBox()), list, around.isPassing};
    }
    // A long text scrolls inside its input field.
    if (dynamic_cast<const TextField*>(&node)) return;
    for (const Ref<Node>& child : node.getChildren()) visit(*child, around);
  }

  void checkLabel(const Text& label, const Surroundings& around) {
    if (label.getString().empty()) return;
    const int lines = label.getLineCount();
    if (lines > 1 && static_cast<float>(lines) * label.getFontSize() > label.getHeight() + kSlack)
      tell(label, StringFormat("\"{}\" has more lines than its box", label.getString()));
    Text bare(label.getString(), label.getFontSize());
    bare.setFont(label.getFont());
    checkWords(label, label.getString(), std::abs(bare.getWidth() - label.getWidth()) < 1 || lines > 1, around);
  }

  // `fillsItsBox` is false for a label that is wider than its letters. Its edges say nothing about the text.
  void checkWords(const Node& label, const std::string& words, bool fillsItsBox, const Surroundings& around) {
    if (words.empty()) return;
    if (isRawText(words)) tell(label, StringFormat("shows \"{}\" raw", words));
    const Rect box = label.getWorldBox();
    // People tap right on a text such as "Tap to go on", so no list may take that tap.
    if (const Node* taker = words.starts_with("Tap ") && !around.list ? Stage::findTouchTarget(box.middle()) : nullptr;
        dynamic_cast<const ScrollView*>(taker) && !liesIn(&label, *taker))
      tell(label, "lies under " + taker->describePath());
    if (!fillsItsBox || around.isPassing || !box.intersects(around.sight)) return;
    const bool scrollsSideways = around.list && around.list->getDirection() != ScrollDirection::kVertical;
    if ((!scrollsSideways && sticksOutSideways(box, around.sight)) || (!around.list && sticksOutUpright(box, _window)))
      tell(label, StringFormat("\"{}\" is cut off", words));
    else if (const Node* ground = findGround(label); ground && sticksOutSideways(box, ground->getWorldBox()))
      tell(label, StringFormat("\"{}\" runs out of {}", words, ground->describePath()));
    _letters.push_back({&label, box.intersection(around.sight)});
  }

  // Returns the button or frame that the label stands on: the nearest one that holds it or was drawn before it. Null if
  // there is none.
  const Node* findGround(const Node& label) const {
    const Vec2 middle = middleOfBox(label.getWorldBox());
    auto isGround = [&](const Node& node) {
      auto* image = dynamic_cast<const Image*>(&node);
      const bool isFrame = image && (image->getCapInsets().width > 0 || dynamic_cast<const Button*>(image)) &&
                           !dynamic_cast<const Bar*>(image);
      return isFrame && node.isVisible() && node.getWorldBox().contains(middle);
    };
    // The frame of a popup is a child of another node.
    auto groundOf = [&](const Node& node) -> const Node* {
      const Node* paper = node.getChildByName("frame_paper");
      if (paper && paper->getWorldBox().intersects(label.getWorldBox())) return paper;
      return isGround(node) ? &node : nullptr;
    };
    for (const Node* inner = &label; inner != &_view; inner = inner->getParent()) {
      const auto& neighbours = inner->getParent()->getChildren();
      for (auto at = std::ranges::find(neighbours, inner, &Ref<Node>::get);
           at != neighbours.end() && at != neighbours.begin();)
        if (const Node* ground = groundOf(**--at)) return ground;
      if (isGround(*inner->getParent())) return inner->getParent();
    }
    return nullptr;
  }

  void findCollisions() {
    for (size_t i = 0; i < _letters.size(); ++i)
      for (size_t j = 0; j < i; ++j) {
        const Rect &a = _letters[i].box, &b = _letters[j].box, both = a.intersection(b);
        // A text that stands twice in the same place is meant so, as an effect.
        if (std::abs(a.x - b.x) + std::abs(a.width - b.width) < kSlack && both.height > 0.8f * a.height) continue;
        if (both.width > kSlack && both.height > 0.55f * std::min(a.height, b.height))
          tell(*_letters[i].label, "runs into " + _letters[j].label->describePath());
      }
  }

  void checkButton(const Node& button, const Surroundings& around) {
    if (button.getWidth() <= 0 || button.getHeight() <= 0) return tell(button, "has no room for a finger");
    const Rect box = button.getWorldBox();
    const bool isSurface =
        box.width * box.height > _window.width * _window.height / 8 || dynamic_cast<const ScrollView*>(&button);
    if (isSurface || around.isPassing || !button.isEnabled()) return;
    const Rect seen = box.intersection(_window);
    if (!around.list && seen.width * seen.height < 0.75f * box.width * box.height)
      return tell(button, "lies off the window");
    const Vec2 middle = middleOfBox(box);
    if (!around.sight.contains(middle) || !button.hitTest(middle)) return;
    const Node* taker = Stage::findTouchTarget(middle);
    if (liesIn(taker, _view) && !liesIn(taker, button) && !liesIn(&button, *taker) && !isCover(*taker, button))
      tell(button, "lies under " + taker->describePath());
  }

  // True if `button` lies under `taker` on purpose: `taker` covers the whole view, or `button` is the ground of a list
  // row.
  bool isCover(const Node& taker, const Node& button) const {
    const Rect box = taker.getWorldBox(), under = button.getWorldBox();
    const bool isRowGround = !dynamic_cast<const Button*>(&button) && under.width > 3 * box.width;
    return isRowGround || box.width * box.height > 0.9f * _window.width * _window.height;
  }

  void tell(const Node& node, const std::string& fault) { faults.push_back(node.describePath() + ": " + fault); }

  const Node& _view;
  const Rect _window{0, 0, Stage::getWindowSize().width, Stage::getWindowSize().height};
  std::vector<Letters> _letters;
};

}  // namespace

std::vector<std::string> findScreenFaults(const Node& view) { return Inspection(view).faults; }
