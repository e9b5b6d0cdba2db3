#include "qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidChooseMediator.h"

#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidNursery.h"
#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidRowWidget.h"

void ArtifactKidChooseMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const ArtifactKidNursery& nursery = _artifactSystem->getNursery();
  const ArtifactKid* fellow = nursery.getFellowByUid(data["babyUid"].text());
  bindFrame(fellow ? Strings::get("Kid_ChooseFor", {{"name", fellow->getName()}}) : Strings::get("Kid_FindPartner"));
  std::vector<Ref<ArtifactKid>> kids =
      nursery.getGraduatedKidList().getSortedKidList(GameServerAgent::remoteTimestamp());
  std::erase_if(kids, [](const Ref<ArtifactKid>& kid) { return kid->isPublishing() || kid->isRetaking(); });
  if (kids.empty()) showEmptyNote(child("main.row"), Strings::get("Kid_NoGraduate"));
  auto* row = bindWidget<ArtifactKidRowWidget>("main.row");
  row->refresh(std::move(kids), {}, false);
  bindWidget<TwoLevelMainButton>("main.btn_sure", {.text = Strings::get("Kid_MakeDuo"),
                                                   .onClick = whileAlive([this, row] {
                                                     const ArtifactKid* kid = row->getChosen();
                                                     close(kid ? Value::map({{"kidUid", kid->getUid()}}) : Value());
                                                   })});
}
