#include "screens/lockerroom/JerseyEditor.h"

#include "avatar/figure/JerseyManager.h"
#include "platform/ui/TextInput.h"

REGISTER(JerseyEditor)

void JerseyEditor::Created()
{
	BaseBehaviour::Created();
	_Name->OnChange.Add(*this, &JerseyEditor::HandleOnName);
	_Number->OnChange.Add(*this, &JerseyEditor::HandleOnNumber);
}

void JerseyEditor::Enabled()
{
	_Name->pText(JerseyManager::jerseyName());
	_Number->pText(JerseyManager::jerseyNumber());
}

void JerseyEditor::HandleOnName(TextInput& inName)
{
	JerseyManager::UpdateJerseyName(inName.pText());
	JerseyManager::Instance().SaveToDatabase();
}

void JerseyEditor::HandleOnNumber(TextInput& inNumber)
{
	std::string digits = inNumber.pText();
	std::erase_if(digits, [](char inLetter) { return inLetter < '0' || inLetter > '9'; });
	if (digits != inNumber.pText())
		return inNumber.pText(digits);								// and comes back here
	JerseyManager::UpdateJerseyNumber(digits);
	JerseyManager::Instance().SaveToDatabase();
}

void JerseyEditor::PickColour(int inColour)
{
	JerseyManager::SetJerseyColor(static_cast<CustomJerseyColor>(inColour));
	JerseyManager::Instance().SaveToDatabase();
}
