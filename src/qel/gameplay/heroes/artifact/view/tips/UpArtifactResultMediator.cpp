#include "qel/gameplay/heroes/artifact/view/tips/UpArtifactResultMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"

namespace {

constexpr int kLineFrame = 147, kTypingTag = 65536;

void addStagePicture(Node* slot, const std::string& path, BasisArtifact::Placing placing) {
  const Ref<Image> picture = make<Image>(path);
  picture->setPosition(placing.offset);
  picture->setScale(placing.scale);
  if (slot) slot->addChild(picture);
}

}  // namespace

void UpArtifactResultMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const BasisArtifact* artifact = _artifactSystem->getArtifactById(data.text());
  if (!artifact) return close();
  letTapAnywhere(*this);
  Clip& clip = *ui::addClip(child("main.stage"), "stageUp_shenqi");
  setText("main.title.txt_keepsake", artifact->getName());
  setText("main.title.txt_phase", ArtifactParts::getPhaseName(*artifact));
  clip.putInSlot("title", Ref<Node>(child("main.title")));
  showPortraits(clip, *artifact);
  showDetails(clip, *artifact);
  prepareLine(clip, artifact->getUpAnimConfig()["Dialogue"]);
  clip.addFrameCallback(kLineFrame, bind(&UpArtifactResultMediator::typeLine));
  clip.addEndCallback([&clip] { clip.stop(); });
  clip.addEndCallback(bind(&UpArtifactResultMediator::onClipEnd));
}

void UpArtifactResultMediator::showPortraits(Clip& clip, const BasisArtifact& artifact) {
  const std::string path = artifact.getPortraitPathByStage();
  addStagePicture(clip.getSlot("hero.back"), path, artifact.getUpPartConfig().back);
  addStagePicture(clip.getSlot("hero.front"), path, artifact.getPortraitParam());
}

void UpArtifactResultMediator::showDetails(Clip& clip, const BasisArtifact& artifact) {
  const std::string picture = artifact.getUpAnimConfig()["Pic"].asText();
  const BasisArtifact::UpParts parts = artifact.getUpPartConfig();
  for (const std::string name : {"Butt", "Boob", "Leg"}) {
    const Value& offset = parts.offsets[StringFormat("Animate{}", name)];
    if (offset && !picture.empty())
      addStagePicture(clip.getSlot(name + ".container.copy.pic"), picture,
                      BasisArtifact::Placing::from(offset, parts.scale));
  }
}

void UpArtifactResultMediator::prepareLine(Clip& clip, const Value& key) {
  Node* area = child("main.desc");
  if (!key || !clip.putInSlot("dialogue", Ref<Node>(area))) return;
  std::string words = Strings::get(key.text());
  if (!GameStyle::isMarkup(words))
    words = StringFormat("<font face='{}' size='24' color='#6A5C79'>{}</font>", DEFAULT_TTF_FONT,
                         GameStyle::escapeMarkup(words));
  const Ref<RichText> line = GameStyle::createRichText(words);
  line->setLineSpacing(8);
  line->renderContent(area->getWidth(), area->getHeight());
  line->setName("txt_line");
  line->setVisible(false);
  GameStyle::addToWithAnchorPoint(area, line, 0, 1);
  _line = line.get();
}

void UpArtifactResultMediator::typeLine() {
  if (!_line) return;
  _line->setVisible(true);
  _line->setShownCharacters(0);
  _line->runAction(TypeWriterAction(0.03f, _line->getCharacterCount())->tagWith(kTypingTag));
}

void UpArtifactResultMediator::onClipEnd() {
  child("main.txt_hint")->setVisible(true);
  GameStyle::createTipsBreathingAnim(child("main.txt_hint"));
  if (_line) {
    _line->stopActionByTag(kTypingTag);
    _line->setShownCharacters(-1);
  }
  _hasEnded = true;
}

void UpArtifactResultMediator::onTouchMaskLayer() {
  if (_hasEnded) close();
}
