#include "screens/profile/CmdShowPlayerCard.h"

#include "framework/assets/ResourceManager.h"
#include "match/versus/OtherPlayers.h"
#include "platform/render/Texture.h"
#include "screens/profile/UIPlayerProfile.h"

void CmdShowPlayerCard::Execute()
{
	OtherPlayers::Load(Callback<>::Free([name = mName] {
		const PlayerData player = OtherPlayers::CardOf(name);
		ResourceManager::Load(player.lastUploadId, ResourceCallback::Free([player](ResourceEvent inEvent, const std::string&, const Asset& inPicture) {
			if (inEvent != ResourceEvent::PROGRESS)
				UIPlayerProfile::ShowProfile(player, inPicture);
		}));
	}));
	Release();
}
