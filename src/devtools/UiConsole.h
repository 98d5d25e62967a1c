#pragma once

#include "devtools/IConsole.h"

class Label;
class ScrollView;
class TextInput;
enum class LogKind;

/// The text console for developers, drawn over the game. Players never see it: first `DeveloperMode` must be on, then so many
/// fingers must lie on the screen one count after the other, and then it asks for a password.
///
/// It stays for the whole run; its commands are other components, see `IConsole`.
class UiConsole : public Component
{
public:
	static Ref<UiConsole> pInstance();								// or none

	/// The word is kept in lower case, and so it must be typed. Who comes first keeps it.
	static void		Register(const std::string& inBaseCommand, IConsole& inListener);
	static void		WriteLine(const std::string& inLine);
	static void		LogHandler(const std::string& inLogString);		// shows the first three lines

	void			ShowUI(bool inShow);
	bool			pVisible() const								{ return mIsVisible; }
	void			OnCheatEntered();								// runs the line, or tries it as the password
	void			PreviousCommand(bool inShowPrev);				// or the next one
	const std::vector<std::string>& pHistory() const				{ return mHistory; }		// lines run so far

	// The handle of the panel: held for a while, it moves the panel.
	void			OnSelect();
	void			OnDrag(Vec2 inPixels) override;

	DESCRIBE(UiConsole, _MaxLength, _InputField, _Panel, _TextField, _Handle, _UnlockPattern, _Time, _DragHoldTime, METHOD(ShowUI), METHOD(OnCheatEntered),
		METHOD(PreviousCommand))

protected:
	void			Created() override;
	void			AfterFrame() override							{ CheckTouchInput(); }

private:
	void			CheckTouchInput();
	void			Unlock(const std::string& inPassword);
	void			Run(const std::string& inText);

	int _MaxLength = 5000;											// characters of output, after which it begins anew
	Ref<TextInput> _InputField;
	Ref<SceneObject> _Panel;										// all that is seen
	Ref<Label> _TextField;											// the output
	Ref<SceneObject> _Handle;
	std::vector<int> _UnlockPattern{2, 4, 3};						// numbers of fingers; those of the product take their place
	float _Time = 5.0f;												// seconds for the pattern
	float _DragHoldTime = 1.0f;										// seconds until the panel follows the finger

	std::vector<std::string> mHistory;
	int mCommandIndex = 0;											// of the line that was recalled last
	bool mIsUnlocked = false, mIsVisible = false;
	double mClickTime = 0.0;										// real time
	size_t mIndex = 0;												// how much of the pattern has been touched
	float mTimer = 0.0f;											// seconds left for the rest
};
