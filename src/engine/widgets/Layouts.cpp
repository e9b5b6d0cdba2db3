#include "engine/widgets/Layouts.h"

#include <algorithm>
#include <list>

#include "engine/anim/Clip.h"
#include "engine/anim/Skeleton.h"
#include "engine/files/Files.h"
#include "engine/files/XmlFile.h"
#include "engine/nodes/RichText.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/LayoutNode.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Log.h"
#include "foundation/Similar.h"
#include "foundation/Split.h"

namespace {

constexpr Size kDesignSize{1136, 640};
constexpr size_t kMostKept = 64;

struct Kept {
  std::string file;
  Ref<Node> original;
};

struct {
  Callback<std::string(std::string_view)> text;
  Callback<void(Node&, std::string_view)> style;
  std::list<Kept> kept;  // the most recently used first
  std::vector<std::string> beingLoaded;
} gLayouts;

// Thrown for a value that can't be read. The value has been logged, and counts as not written.
struct Unreadable {};

// An attribute as it stands in the file. The methods return its value in the wanted form.
struct Written {
  const XmlFile& file;
  pugi::xml_node at;
  const char* name;

  std::string_view raw() const { return at.attribute(name).value(); }
  float number() const { return numbers(raw(), 1, 1, "a number").items[0]; }
  // A single number stands for both.
  Vec2 pair() const {
    NumberList both = numbers(raw(), 1, 2, "\"x,y\"");
    return {both.items[0], both.items[both.count - 1]};
  }
  Size size() const { return {pair().x, pair().y}; }
  bool flag() const {
    if (raw() != "true" && raw() != "false") fail("true or false");
    return raw() == "true";
  }
  Color color() const { return color(raw()); }
  Color color(std::string_view text) const {
    auto color = parseColor(text);
    if (!color) fail("\"#rrggbb\"");
    return *color;
  }
  // Reads a colour and the numbers after it, as in "#rrggbb,3,0.5".
  std::pair<Color, NumberList> colorAndNumbers() const {
    size_t comma = std::min(raw().find(','), raw().size());
    return {color(raw().substr(0, comma)), numbers(raw().substr(comma), 0, 3, "\"#rrggbb\" and numbers")};
  }
  NumberList numbers(std::string_view text, int least, int most, const char* form) const {
    auto numbers = parseNumbers(text, most);
    if (!numbers || numbers->count < least) fail(form);
    return *numbers;
  }

  std::string text() const {
    if (!raw().starts_with('@') || !gLayouts.text) return std::string(raw());
    return gLayouts.text(raw().substr(1));
  }
  std::vector<std::string> words(size_t atLeast) const {
    std::vector<std::string> words = split(raw(), ",");
    words.resize(std::max(atLeast, words.size()));
    return words;
  }
  // Returns the value that stands beside the written word in the table.
  template <class T, size_t N>
  T choose(const std::pair<const char*, T> (&table)[N], std::string_view word) const {
    std::string all;
    for (const auto& [name, value] : table) {
      if (word == name) return value;
      all += (all.empty() ? "" : ", ") + std::string(name);
    }
    fail("one of " + all);
  }

  [[noreturn]] void fail(const std::string& expected) const {
    file.complain(at, StringFormat("{}=\"{}\": expected {}", name, raw(), expected));
    throw Unreadable();
  }
};

constexpr std::pair<const char*, TextAlign> kAligns[] = {
    {"left", TextAlign::kLeft}, {"center", TextAlign::kCenter}, {"right", TextAlign::kRight}};
constexpr std::pair<const char*, TextVerticalAlign> kVerticalAligns[] = {
    {"top", TextVerticalAlign::kTop}, {"middle", TextVerticalAlign::kMiddle}, {"bottom", TextVerticalAlign::kBottom}};
constexpr std::pair<const char*, ScrollDirection> kDirections[] = {
    {"v", ScrollDirection::kVertical}, {"h", ScrollDirection::kHorizontal}, {"vh", ScrollDirection::kBoth}};
constexpr std::pair<const char*, Bar::From> kSides[] = {{"left", Bar::From::kLeft}, {"right", Bar::From::kRight}};

// Calls the function if the node is of that class. Returns true if it is.
template <class T, class Function>
bool on(Node& node, Function&& function) {
  T* wanted = dynamic_cast<T*>(&node);
  if (wanted) function(*wanted);
  return wanted;
}

// Calls the function with the node if it is a text, or with the caption if it is a button. Returns false for other
// nodes.
template <class Function>
bool onText(Node& node, Function&& function) {
  return on<Text>(node, function) || on<Button>(node, [&](Button& button) { function(*button.getTitle()); });
}

template <class Change>
bool changeLook(Node& node, Change&& change) {
  return onText(node, [&](Text& text) {
    TextLook look = text.getLook();
    change(look);
    text.setLook(look);
  });
}

// An attribute of layouts. `apply` returns false if nodes of that kind don't have it.
struct Attribute {
  const char* name;
  bool (*apply)(Node& node, const Written& written);
};

// The attributes are applied in this order, whatever their order in the file.
constexpr Attribute kAttributes[] = {
    {"name", [](Node& node, const Written& w) { return node.setName(w.raw()), true; }},
    {"tag", [](Node& node, const Written& w) { return node.setTag(static_cast<int>(w.number())), true; }},
    {"z", [](Node& node, const Written& w) { return node.setZOrder(static_cast<int>(w.number())), true; }},

    // Pictures
    {"image",
     [](Node& node, const Written& w) {
       std::vector<std::string> names = w.words(3);
       return on<Button>(node, [&](Button& button) { button.setPictures(names[0], names[1], names[2]); }) ||
              on<CheckBox>(node, [&](CheckBox& box) { box.setPictures(names[0], names[1]); }) ||
              on<Slider>(node, [&](Slider& slider) { slider.setPictures(names[0], names[1], names[2]); }) ||
              on<Image>(node, [&](Image& image) { image.setPicture(w.raw()); });
     }},
    {"cap",
     [](Node& node, const Written& w) {
       auto [n, count] = w.numbers(w.raw(), 4, 4, "\"x,y,width,height\"");
       return on<Image>(node, [&](Image& image) { image.setCapInsets({n[0], n[1], n[2], n[3]}); });
     }},
    {"fill",
     [](Node& node, const Written& w) {
       return on<Panel>(node, [&](Panel& panel) {
         auto [color, alpha] = w.colorAndNumbers();
         if (alpha.count > 0) color.a = alpha.items[0];
         panel.setBackgroundColor(color);
       });
     }},

    // Texts
    {"style",
     [](Node& node, const Written& w) {
       if (gLayouts.style) gLayouts.style(node, w.raw());
       return dynamic_cast<Text*>(&node) || dynamic_cast<Button*>(&node) || dynamic_cast<RichText*>(&node);
     }},
    {"font",
     [](Node& node, const Written& w) {
       return on<NumberText>(node, [&](NumberText& text) { text.setNumberFont(w.raw()); }) ||
              on<TextField>(node, [&](TextField& field) { field.setFont(w.raw(), field.getFontSize()); }) ||
              onText(node, [&](Text& text) { text.setFont(w.raw()); });
     }},
    {"fs",
     [](Node& node, const Written& w) {
       return on<TextField>(node, [&](TextField& field) { field.setFont(field.getFont(), w.number()); }) ||
              onText(node, [&](Text& text) { text.setFontSize(w.number()); });
     }},
    {"ink",
     [](Node& node, const Written& w) {
       return on<Button>(node, [&](Button& button) { button.getTitle()->setTextColor(w.color()); });
     }},
    {"grad",
     [](Node& node, const Written& w) {
       std::vector<std::string> colors = w.words(2);
       TextLook::Gradient gradient{w.color(colors[0]), w.color(colors[1])};
       return changeLook(node, [&](TextLook& look) { look.gradient = gradient; });
     }},
    {"outline",
     [](Node& node, const Written& w) {
       return changeLook(node, [&](TextLook& look) {
         auto [color, width] = w.colorAndNumbers();
         look.outline = {color, width.count > 0 ? width.items[0] : 1};
       });
     }},
    {"shadow",
     [](Node& node, const Written& w) {
       return changeLook(node, [&](TextLook& look) {
         auto [color, place] = w.colorAndNumbers();
         look.shadow = {color, {place.items[0], place.items[1]}, place.items[2]};
       });
     }},
    {"align",
     [](Node& node, const Written& w) {
       std::vector<std::string> words = w.words(1);
       TextAlign align = w.choose(kAligns, words[0]);
       auto vertical = words.size() > 1 ? w.choose(kVerticalAligns, words[1]) : TextVerticalAlign::kTop;
       return on<TextField>(node, [&](TextField& field) { field.setAlign(align); }) ||
              on<RichText>(node, [&](RichText& text) { text.setAlign(align); }) ||
              onText(node, [&](Text& text) { text.setAlign(align, vertical); });
     }},
    {"line",
     [](Node& node, const Written& w) {
       return on<RichText>(node, [&](RichText& text) { text.setLineSpacing(w.number()); }) ||
              onText(node, [&](Text& text) { text.setLineSpacing(w.number()); });
     }},
    {"shrink",
     [](Node& node, const Written& w) { return onText(node, [&](Text& text) { text.setShrinkToFit(w.flag()); }); }},
    {"text",
     [](Node& node, const Written& w) {
       return on<RichText>(node, [&](RichText& text) { text.setString(w.text()); }) ||
              on<TextField>(node, [&](TextField& field) { field.setString(w.text()); }) ||
              onText(node, [&](Text& text) { text.setString(w.text()); });
     }},
    {"area",
     [](Node& node, const Written& w) {
       return on<RichText>(node, [&](RichText& text) { text.renderContent(w.size().width, w.size().height); }) ||
              onText(node, [&](Text& text) { text.setTextArea(w.size()); });
     }},

    // What widgets do
    {"dir",
     [](Node& node, const Written& w) {
       return on<ScrollView>(node, [&](ScrollView& view) { view.setDirection(w.choose(kDirections, w.raw())); });
     }},
    {"gap",
     [](Node& node, const Written& w) {
       return on<ListView>(node, [&](ListView& list) { list.setItemSpacing(w.number()); });
     }},
    {"bounce",
     [](Node& node, const Written& w) {
       return on<ScrollView>(node, [&](ScrollView& view) { view.setBounceEnabled(w.flag()); });
     }},
    {"clip",
     [](Node& node, const Written& w) {
       return on<Panel>(node, [&](Panel& panel) { panel.setClipping(w.flag()); }) || dynamic_cast<FramePlayer*>(&node);
     }},
    {"play",
     [](Node& node, const Written& w) {
       return on<Clip>(node, [&](Clip& clip) { clip.playFrom(static_cast<int>(w.number())); }) ||
              on<Skeleton>(node, [&](Skeleton& figure) { figure.play(w.raw(), true); });
     }},
    {"percent",
     [](Node& node, const Written& w) {
       return on<Bar>(node, [&](Bar& bar) { bar.setPercent(w.number()); }) ||
              on<RadialImage>(node, [&](RadialImage& image) { image.setPercent(w.number()); }) ||
              on<Slider>(node, [&](Slider& slider) { slider.setPercent(w.number()); });
     }},
    {"from",
     [](Node& node, const Written& w) {
       return on<RadialImage>(node, [&](RadialImage& image) { image.setClockwise(w.raw() == "cw"); }) ||
              on<Bar>(node, [&](Bar& bar) { bar.setFrom(w.choose(kSides, w.raw())); });
     }},
    {"hint",
     [](Node& node, const Written& w) {
       return on<TextField>(node, [&](TextField& field) { field.setPlaceholder(w.text()); });
     }},
    {"max",
     [](Node& node, const Written& w) {
       return on<TextField>(node, [&](TextField& field) { field.setMaxLength(static_cast<int>(w.number())); });
     }},
    {"lines",
     [](Node& node, const Written& w) {
       return on<TextField>(node, [&](TextField& field) { field.setMultiLine(w.flag()); });
     }},
    {"on", [](Node& node,
              const Written& w) { return on<CheckBox>(node, [&](CheckBox& box) { box.setSelected(w.flag()); }); }},

    // Place and shape
    {"size", [](Node& node, const Written& w) { return node.setContentSize(w.size()), true; }},
    {"fixed",
     [](Node& node, const Written& w) { return on<Image>(node, [&](Image& image) { image.setSizeFixed(w.flag()); }); }},
    {"inner",
     [](Node& node, const Written& w) {
       return on<ScrollView>(node, [&](ScrollView& view) { view.setInnerContainerSize(w.size()); });
     }},
    {"anchor", [](Node& node, const Written& w) { return node.setAnchorPoint(w.pair()), true; }},
    {"scale", [](Node& node, const Written& w) { return node.setScale(w.pair().x, w.pair().y), true; }},
    {"rot", [](Node& node, const Written& w) { return node.setRotation(w.number()), true; }},
    {"skew", [](Node& node, const Written& w) { return node.setSkew(w.pair()), true; }},
    {"flip",
     [](Node& node, const Written& w) {
       bool x = w.raw().find('x') != std::string_view::npos, y = w.raw().find('y') != std::string_view::npos;
       if (!on<Image>(node, [&](Image& image) { image.setFlipped(x, y); }))
         node.setScale(node.getScaleX() * (x ? -1.f : 1.f), node.getScaleY() * (y ? -1.f : 1.f));
       return true;
     }},

    // Look and touch
    {"show", [](Node& node, const Written& w) { return node.setVisible(w.flag()), true; }},
    {"opacity", [](Node& node, const Written& w) { return node.setOpacity(w.number()), true; }},
    {"color",
     [](Node& node, const Written& w) {
       if (!on<Text>(node, [&](Text& text) { text.setTextColor(w.color()); }) &&
           !on<TextField>(node, [&](TextField& field) { field.setTextColor(w.color()); }))
         node.setColor(w.color());
       return true;
     }},
    {"cascade", [](Node& node, const Written& w) { return node.setCascade(w.flag()), true; }},
    {"touch", [](Node& node, const Written& w) { return node.setTouchEnabled(w.flag()), true; }},
    {"swallow", [](Node& node, const Written& w) { return node.setSwallowTouches(w.flag()), true; }},
};

// Attributes that are read elsewhere: a place needs the parent, and "file" and "node" need the whole element.
constexpr const char* kOtherAttributes[] = {"at", "ref", "file", "node"};

template <class T>
Ref<Node> create() {
  return make<T>();
}

struct Kind {
  const char* name;
  Ref<Node> (*create)();
};

constexpr Kind kKinds[] = {
    {"Bar", create<Bar>},           {"Button", create<Button>},
    {"CheckBox", create<CheckBox>}, {"Image", create<Image>},
    {"Layer", create<Panel>},       {"ListView", create<ListView>},
    {"Node", create<Node>},         {"NumberText", create<NumberText>},
    {"PageView", create<PageView>}, {"Panel", create<Panel>},
    {"RichText", create<RichText>}, {"ScrollView", create<ScrollView>},
    {"Slider", create<Slider>},     {"Slot", create<Node>},
    {"Text", create<Text>},         {"TextField", create<TextField>},
};

template <class Table>
std::vector<std::string> namesOf(const Table& table) {
  std::vector<std::string> names;
  for (const auto& entry : table) names.push_back(entry.name);
  return names;
}

// Applies the attributes of a line to the node. Those in `more` are read by the caller.
void applyAttributes(Node& node, const XmlFile& file, pugi::xml_node at,
                     std::initializer_list<std::string_view> more = {}) {
  for (const Attribute& attribute : kAttributes) {
    if (!at.attribute(attribute.name)) continue;
    try {
      if (!attribute.apply(node, {file, at, attribute.name}))
        file.complain(at, StringFormat("{} has no \"{}\"", at.name(), attribute.name));
    } catch (Unreadable) {
    }
  }
  for (pugi::xml_attribute written : at.attributes()) {
    auto isWritten = [&](const auto& name) { return written.name() == std::string_view(name); };
    bool isKnown = std::any_of(std::begin(kOtherAttributes), std::end(kOtherAttributes), isWritten) ||
                   std::any_of(more.begin(), more.end(), isWritten) ||
                   std::any_of(std::begin(kAttributes), std::end(kAttributes),
                               [&](const Attribute& attribute) { return isWritten(attribute.name); });
    if (!isKnown)
      file.complain(at, StringFormat("unknown attribute \"{}\"{}", written.name(),
                                     didYouMean(written.name(), namesOf(kAttributes))));
  }
}

void place(Node& node, const XmlFile& file, pugi::xml_node at) {
  Vec2 ref = file.readPair(at, "ref");
  Size parent = node.getParent() ? node.getParent()->getContentSize() : Size{};
  if (at.attribute("at") || at.attribute("ref"))
    node.setPosition(file.readPair(at, "at") + Vec2{ref.x * parent.width, ref.y * parent.height});
  if (at.attribute("ref")) node.setUserValue("ref", Value::list({ref.x, ref.y}));
}

Ref<Node> createNode(const XmlFile& file, pugi::xml_node at) {
  std::string_view kind = at.name();
  if (kind == "Use") return Layouts::load(at.attribute("file").value());
  if (kind == "Clip") return Clip::create(at.attribute("clip").value());
  if (kind == "Skeleton") return Skeleton::create(at.attribute("clip").value());
  std::string_view from = at.attribute("from").value();
  if (kind == "Bar" && (from == "cw" || from == "ccw")) return make<RadialImage>();
  for (const Kind& known : kKinds)
    if (kind == known.name) return known.create();
  file.complain(at, StringFormat("unknown kind \"{}\"{}", kind, didYouMean(kind, namesOf(kKinds))));
  return make<Node>();
}

Ref<Node> makeUnplaced(const XmlFile& file, pugi::xml_node at, std::initializer_list<std::string_view> more = {}) {
  Ref<Node> node = createNode(file, at);
  node->setCascade(true);
  applyAttributes(*node, file, at, more);
  return node;
}

void addChildren(Node& node, const XmlFile& file, pugi::xml_node at);

Ref<Node> build(const XmlFile& file, pugi::xml_node at, Node* parent) {
  Ref<Node> node = makeUnplaced(file, at);
  if (parent) parent->addChild(node);
  place(*node, file, at);
  addChildren(*node, file, at);
  return node;
}

void addChildren(Node& node, const XmlFile& file, pugi::xml_node at) {
  for (pugi::xml_node child : at.children()) {
    if (child.type() != pugi::node_element) continue;
    if (child.name() != std::string_view("Set")) {
      build(file, child, &node);
      continue;
    }
    const char* path = child.attribute("node").value();
    if (Node* known = node.child(path)) {
      applyAttributes(*known, file, child);
      place(*known, file, child);
      addChildren(*known, file, child);
    } else {
      file.complain(child, StringFormat("no node \"{}\" to set", path));
    }
  }
}

std::string fileOf(std::string_view path) {
  for (std::string_view ending : {".csb", ".xml"})
    if (path.ends_with(ending)) path.remove_suffix(ending.size());
  return std::string(path) + ".xml";
}

Ref<Node> read(const std::string& name) {
  XmlFile file;
  if (file.load(name)) return build(file, file.getRoot(), nullptr);
  Ref<Node> empty = make<Node>();
  empty->setContentSize(kDesignSize);
  return empty;
}

// Copies a layout. The user value "ref" of its direct children is copied, too, since screens need it when the window is
// resized. It is the only user value that a layout has.
Ref<Node> copy(const Node& original) {
  Ref<Node> copy = original.clone();
  const std::vector<Ref<Node>>&from = original.getChildren(), &to = copy->getChildren();
  for (size_t i = 0; i < from.size(); ++i)
    if (const Value& ref = from[i]->getUserValue("ref")) to[i]->setUserValue("ref", ref);
  return copy;
}

}  // namespace

Ref<Node> makeLayoutNode(const XmlFile& file, pugi::xml_node at, std::initializer_list<std::string_view> more) {
  Ref<Node> node = makeUnplaced(file, at, more);
  place(*node, file, at);
  return node;
}

namespace Layouts {

Ref<Node> load(std::string_view path) {
  std::string name = fileOf(path);
  auto kept = std::find_if(gLayouts.kept.begin(), gLayouts.kept.end(), [&](const Kept& k) { return k.file == name; });
  if (kept != gLayouts.kept.end()) {
    gLayouts.kept.splice(gLayouts.kept.begin(), gLayouts.kept, kept);
    return copy(*gLayouts.kept.front().original);
  }

  std::vector<std::string>& loading = gLayouts.beingLoaded;
  if (std::find(loading.begin(), loading.end(), name) != loading.end()) {
    logError("{}: uses itself", name);
    return make<Node>();
  }
  loading.push_back(name);
  Ref<Node> original = read(name);
  loading.pop_back();
  gLayouts.kept.push_front({name, original});
  if (gLayouts.kept.size() > kMostKept) gLayouts.kept.pop_back();
  return copy(*original);
}

bool exists(std::string_view path) { return Files::exists(fileOf(path)); }

void setTextSource(Callback<std::string(std::string_view)> source) {
  gLayouts.text = std::move(source);
  forgetAll();
}

void setStyleSource(Callback<void(Node&, std::string_view)> source) {
  gLayouts.style = std::move(source);
  forgetAll();
}

void forgetAll() { gLayouts.kept.clear(); }

}  // namespace Layouts
