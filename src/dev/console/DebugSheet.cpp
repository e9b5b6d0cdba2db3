/*
 * Builds the console's window from a layout and fills it with what the box knows. A change in the
 * search field rebuilds the list of entries, a tap on a row chooses an entry and rebuilds the
 * form, and the button hands that entry to the box with the texts typed for it. Rows, handlers and
 * `_chosen` keep the addresses of entries, so the box's groups must stay in place as long as the
 * sheet uses them. `refresh` brings the parts that change without a tap up to date.
 */
#include "dev/console/DebugSheet.h"

#include "dev/console/DebugBox.h"
#include "engine/stage/Scheduler.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"

namespace {

std::string inLowerCase(std::string text) {
  // `std::tolower` is undefined for negative values, which the bytes of Chinese titles can be as
  // plain `char`, hence the cast.
  for (char& letter : text) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  return text;
}

// `search` must already be in lower case. The line breaks keep a search from matching across two
// neighbouring texts, and an empty search finds every entry.
bool isFoundBy(const DebugViewTemplate& entry, const std::string& search) {
  std::string words = entry.name;
  for (const DebugViewTemplate::Element& element : entry._viewConfig)
    words += "\n" + element.title + "\n" + element.meaning;
  return inLowerCase(words).find(search) != std::string::npos;
}

}  // namespace

DebugSheet::DebugSheet(DebugBox& box, Node& parent) : _box(box), _view(Layouts::load("asset/ui/dev/console")) {
  parent.addChild(_view);
  Stage::followShape(*_view, whileAlive([this] { fitWindow(); }));
  _view->child<TextField>("search.field")->setEventHandler(whileAlive([this](TextField::Event event, TextField*) {
    if (event == TextField::Event::kChanged) showEntries();
  }));
  for (const char* list : {"entries", "form.fields"}) _view->child<ListView>(list)->setInertiaEnabled(false);
  _view->child("form.btn_use")->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) _box.use(*_chosen, _typed[_chosen->name]);
  }));
  _ticking = LuaScheduler::getInstance()->schedule(whileAlive([this](ScheduledTask*, double) { refresh(); }), 1);
  // The list comes first because it fills `_rows`, from which the first entry is then chosen.
  // There must be at least one.
  showEntries();
  choose(*_rows.front().second);
}

DebugSheet::~DebugSheet() = default;

void DebugSheet::onDispose() {
  _ticking->stop();
  Injectable::onDispose();
}

void DebugSheet::show(bool isShown) {
  if (TextField* field = TextField::getActive(); field && !isShown) field->closeKeyboard();
  _view->setVisible(isShown);
  fitWindow();
  // Has an effect only after `setVisible(true)`, since `refresh` returns at once while the window
  // is hidden.
  refresh();
}

void DebugSheet::fitWindow() {
  const Size window = Stage::getWindowSize();
  _view->setPosition(window.width - _view->getWidth(), (window.height - _view->getHeight()) / 2);
}

void DebugSheet::refresh() {
  if (!isShown()) return;
  _view->setText("txt_state", _box.describeState());
  for (const auto& [row, entry] : _rows) {
    row->child("chosen")->setVisible(entry == _chosen);
    row->child<Text>("txt_name")->setTextColor(Color::hex(_box.canUse(*entry) ? 0xf0f4ff : 0x6f788c));
  }
  _view->child("form.btn_use")->setEnabled(_box.canUse(*_chosen));
  const auto& log = _box.getLog();
  // The layout decides how many log lines are shown: the loop ends at the first number without a
  // label. Labels beyond the end of the log are emptied.
  for (size_t i = 0; auto* label = _view->child<Text>(StringFormat("log.line{}", i + 1)); ++i) {
    label->setString(i < log.size() ? log[i].text : "");
    label->setTextColor(Color::hex(i < log.size() && log[i].isRefusal ? 0xff6a5a : 0xb8f0b0));
  }
}

void DebugSheet::showEntries() {
  const std::string search = inLowerCase(_view->child<TextField>("search.field")->getString());
  auto* list = _view->child<ListView>("entries");
  list->removeAllItems();
  // The rows hold plain pointers to nodes of the list, so both are emptied together. `_chosen`
  // stays, even if the search hides its row.
  _rows.clear();
  for (const DebugGroup& group : _box.getGroups()) {
    bool hasHeading = false;
    for (const DebugViewTemplate& entry : group.entries) {
      if (!isFoundBy(entry, search)) continue;
      // The heading is added with the group's first match, so a group without matches shows none.
      if (!std::exchange(hasHeading, true)) {
        list->pushItem(ui::copyOf(_view->child("clone_group")));
        list->getItems().back()->setText("txt_name", group.name);
      }
      list->pushItem(makeRow(entry));
    }
  }
  list->scrollToPercentVertical(0, 0);
  // Nothing is chosen yet during the constructor's call, and `refresh` dereferences `_chosen`.
  if (_chosen) refresh();
}

Ref<Node> DebugSheet::makeRow(const DebugViewTemplate& entry) {
  const Ref<Node> row = ui::copyOf(_view->child("clone_entry"), entry.name);
  row->setText("txt_name", entry.name);
  row->addTouchEventListener(whileAlive([this, &entry](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) choose(entry);
  }));
  _rows.emplace_back(row.get(), &entry);
  return row;
}

void DebugSheet::choose(const DebugViewTemplate& entry) {
  // Must be set before the fields are made, because `makeField` looks up the typed texts by the
  // chosen entry's name.
  _chosen = &entry;
  _view->setText("form.txt_name", entry.name);
  _view->setText("form.txt_op", entry.onClick ? "in the game" : StringFormat("op {}", *entry._opType));
  auto* fields = _view->child<ListView>("form.fields");
  fields->removeAllItems();
  for (const DebugViewTemplate::Element& element : entry._viewConfig)
    if (!element.title.empty()) fields->pushItem(makeField(element));
  refresh();
}

Ref<Node> DebugSheet::makeField(const DebugViewTemplate::Element& element) {
  constexpr size_t kLongestBesideField = 32;
  // The size is in bytes, not letters: "environment type" has 16 and fits beside its field.
  const bool isLong = element.meaning.size() > kLongestBesideField;
  const Ref<Node> row = ui::copyOf(_view->child(isLong ? "clone_long_field" : "clone_field"), element.name);
  row->setText("txt_title", element.title);
  row->setText("txt_meaning", element.meaning);
  row->child("input")->setVisible(!element.name.empty() && element.isInput);
  // References into a `std::map` stay valid when other entries are added, so the handler below can
  // keep this one. Texts typed earlier come back when the entry is chosen again.
  Value& typed = _typed[_chosen->name];
  auto* field = row->child<TextField>("input.field");
  field->setString((typed.has(element.name) ? typed[element.name] : element.byDefault).asText());
  field->setEventHandler(whileAlive(
      [&typed, &element](TextField::Event, TextField* changed) { typed.set(element.name, changed->getString()); }));
  return row;
}
