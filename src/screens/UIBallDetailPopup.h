#pragma once

#include "platform/core/Service.h"
#include "screens/UICard.h"

/// One ball in detail. There is no layout yet.
class UIBallDetailPopup
{
public:
	static UICard::CardName& _CardType()							{ return State<Class>().mCardType; }		// of the card that opens the next one
	static void ShowUi(const std::string& inBallId, int inForBallLevel)		{ OnClosePopUp()(); }
	static Event<>& OnClosePopUp()									{ return State<Class>().mOnClosePopUp; }

private:
	struct Class
	{
		UICard::CardName mCardType = UICard::CardName::BALLLOADOUT;
		Event<> mOnClosePopUp;
	};
};
