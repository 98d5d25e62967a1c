#include "devtools/UiConsole.h"

#include "framework/assets/PlatformUtilities.h"
#include "framework/device/DeveloperMode.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "platform/core/Time.h"
#include "platform/input/Input.h"
#include "platform/ui/Label.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TextInput.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiListener.h"
#include "platform/ui/UiPanel.h"
#include "platform/ui/UiScreen.h"
#include "player/configuration/ProductConfig.h"

#include <sstream>

REGISTER(UiConsole)

namespace
{
	constexpr const char* cClear = "cls";							// the console's own command

	struct Consoles
	{
		Ref<UiConsole> mInstance;
		OrderedMap<std::string, Ref<IConsole>> mConsoles;			// by command word
	};

	std::vector<std::string> WordsOf(const std::string& inText)
	{
		std::istringstream text(inText);
		std::vector<std::string> words;
		for (std::string word; text >> word;)
			words.push_back(word);
		return words;
	}

	/// Takes as long for a wrong digest as for the right one.
	bool IsSameDigest(const std::string& a, const std::string& b)
	{
		int difference = a.size() != b.size() || a.empty();
		for (size_t i = 0; i < std::min(a.size(), b.size()); ++i)
			difference |= a[i] ^ b[i];
		return difference == 0;
	}

	int FingersOnScreen()
	{
		const auto down = [](const std::vector<Touch>& inTouches) {
			return std::ranges::count_if(inTouches, [](const Touch& t) { return t.mPhase != TouchPhase::Ended; });
		};
		return static_cast<int>(down(Input::pTouches()) + down(Input::pHiddenTouches()));
	}
}

// What everybody may call ---------------------------------------------------------------------------------------------

Ref<UiConsole> UiConsole::pInstance()				{ return State<Consoles>().mInstance; }

void UiConsole::Register(const std::string& inBaseCommand, IConsole& inListener)
{
	const std::string word = ToLower(inBaseCommand);
	if (word.empty())
		return WriteLine("Error! command cannot be empty.");
	auto& consoles = State<Consoles>().mConsoles;
	if (word == cClear || (consoles.contains(word) && consoles[word]))
		return WriteLine("Error! " + word + " already exists.");
	consoles[word] = inListener;
}

void UiConsole::WriteLine(const std::string& inLine)
{
	const Ref<UiConsole> console = pInstance();
	if (!console || !console->_TextField)
		return;
	const std::string& before = console->_TextField->pText();
	const bool isFull = static_cast<int>(CountCharacters(before)) > console->_MaxLength;
	console->_TextField->pText((isFull ? std::string() : before) + "\n" + inLine);
	if (const Ref<ScrollView> view = console->mIsVisible ? console->_TextField->Above<ScrollView>() : nullptr)
		view->ResetPosition();
}

void UiConsole::LogHandler(const std::string& inLogString)
{
	if (inLogString.empty() || !pInstance())
		return;
	std::vector<std::string> lines = Split(inLogString, "\n");
	lines.resize(std::min<size_t>(lines.size(), 3));
	for (const std::string& line : lines)
		WriteLine(line);
}

// Open and closed -----------------------------------------------------------------------------------------------------

void UiConsole::Created()
{
	Consoles& all = State<Consoles>();
	if (all.mInstance)
		return pObject().Destroy();
	all.mInstance = *this;
	pObject().pPersistent(true);
	ShowUI(false);
	if (_InputField)
		_InputField->OnSubmit.Add(*this, [this](TextInput& inField) {
			OnCheatEntered();
			inField.pFocus(true);									// Enter took it
		});
	if (_Handle)
	{
		UiListener& handle = UiListener::Of(*_Handle);
		handle.OnPressBegan.Add(*this, [this](SceneObject&) { OnSelect(); });
		handle.OnDrag.Add(*this, [this](SceneObject&, Vec2 inPixels) { OnDrag(inPixels); });
	}
	if (const std::string pattern = ProductConfig::ConsoleEnablePattern(); !pattern.empty())
		_UnlockPattern = Utilities::ConvertStringToIntArray(pattern);
}

void UiConsole::ShowUI(bool inShow)
{
	mIsVisible = inShow;
	if (_Panel)
		_Panel->pActive(inShow);
	if (inShow && _InputField)
		_InputField->pFocus(true);
	Input::ReleaseAll();											// the fingers that opened it lie on the game
}

void UiConsole::CheckTouchInput()
{
	if (!DeveloperMode::IsOn() || mIsVisible || _UnlockPattern.empty())
		return;
	const int fingers = FingersOnScreen();
	if (fingers != _UnlockPattern[mIndex])
	{
		mTimer -= Time::pRealStep();								// menus may stand over a paused game
		if (mTimer <= 0.0f)
			mIndex = 0;
		return;
	}
	if (mIndex == 0)
		mTimer = _Time;
	++mIndex;
	TDDebug::Log(Format("{0} TC : {1}", mIndex, fingers));
	if (mIndex < _UnlockPattern.size())
		return TDDebug::Log(Format("Waiting for : {0}", _UnlockPattern[mIndex]));
	TDDebug::Log("Showing console...");
	mIndex = 0;
	ShowUI(true);
}

// Lines ---------------------------------------------------------------------------------------------------------------

void UiConsole::OnCheatEntered()
{
	const std::string text = _InputField->pText();
	if (text.empty())
		return;
	if (!mIsUnlocked && !PlatformUtilities::IsEditor())
		return Unlock(text);
	Guarded("Console", [&] { Run(text); });
}

void UiConsole::Unlock(const std::string& inPassword)
{
	mIsUnlocked = IsSameDigest(Utilities::MD5Hash(inPassword), ProductConfig::ConsolePassword());
	if (mIsUnlocked)
		_InputField->pText({});										// nobody else shall read it
	WriteLine(mIsUnlocked ? "Console Unlocked!" : "Console is locked");
}

void UiConsole::Run(const std::string& inText)
{
	std::vector<std::string> words = WordsOf(inText);
	const std::string command = words.empty() ? std::string() : words.front();
	const auto& consoles = State<Consoles>().mConsoles;
	const auto found = consoles.find(command);
	const Ref<IConsole> console = found == consoles.end() ? nullptr : found->second;
	if (!console && command != cClear)
		return WriteLine("Invalid command : " + inText);

	if (words.size() == 1)
		return console ? console->OnHelp() : _TextField->pText({});
	const std::string line = Join(words, " ");
	WriteLine(line);
	if (!console)
		return;
	words.erase(words.begin());
	const std::string before = _TextField->pText();
	if (!console->OnExecute(words, command) && console)
		console->OnHelp();
	if (_TextField->pText() == before)								// no line stays without an answer
		WriteLine("Done.");
	mHistory.push_back(line);
	mCommandIndex = static_cast<int>(mHistory.size()) - 1;
	_InputField->pText({});
}

void UiConsole::PreviousCommand(bool inShowPrev)
{
	const int count = static_cast<int>(mHistory.size());
	if (count == 0)
		return;
	mCommandIndex = std::clamp(mCommandIndex + (inShowPrev ? -1 : 1), 0, count);
	if (mCommandIndex < count)
		_InputField->pText(mHistory[static_cast<size_t>(mCommandIndex)]);
}

// The panel -----------------------------------------------------------------------------------------------------------

void UiConsole::OnSelect()
{
	mClickTime = Time::pReal();
}

void UiConsole::OnDrag(Vec2)
{
	if (!_Panel || Time::pReal() - mClickTime <= _DragHoldTime)
		return;
	const Vec2 place = UiScreen::FromPixels(Ui::pTouchPosition());
	_Panel->pTransform().pPosition({place.x, place.y, _Panel->pTransform().pPosition().z});
}
