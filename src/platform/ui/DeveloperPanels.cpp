#include "platform/ui/DeveloperPanels.h"

#include "platform/core/Screen.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/input/Input.h"
#include "platform/render/Canvas.h"
#include "platform/render/Texture.h"
#include "platform/ui/PanelsOnCanvas.h"
#include "platform/ui/UiScreen.h"

#include <imgui.h>
#include <imgui_internal.h>

#include <filesystem>

namespace
{
	/// Lives from the first panel on.
	class Panels
	{
	public:
		~Panels()													{ if (mContext) ImGui::DestroyContext(mContext); }

		void BeginFrame();
		void Draw(Canvas& outCanvas);

		ImGuiContext* mContext = nullptr;
		bool mInFrame = false;
		std::vector<Rect> mPlaces, mNewPlaces;						// pixels from the upper left

	private:
		void Start();
		void ReadInput();

		AssetOf<Texture> mLetters;
	};

	constexpr std::pair<ImGuiKey_, Key> cKeys[] = {
		{ImGuiKey_Tab, Key::Tab}, {ImGuiKey_LeftArrow, Key::Left}, {ImGuiKey_RightArrow, Key::Right}, {ImGuiKey_UpArrow, Key::Up},
		{ImGuiKey_DownArrow, Key::Down}, {ImGuiKey_PageUp, Key::PageUp}, {ImGuiKey_PageDown, Key::PageDown}, {ImGuiKey_Home, Key::Home},
		{ImGuiKey_End, Key::End}, {ImGuiKey_Delete, Key::Delete}, {ImGuiKey_Backspace, Key::Backspace}, {ImGuiKey_Space, Key::Space},
		{ImGuiKey_Enter, Key::Enter}, {ImGuiKey_Escape, Key::Escape}, {ImGuiKey_A, Key::A}, {ImGuiKey_C, Key::C}, {ImGuiKey_V, Key::V},
		{ImGuiKey_X, Key::X}, {ImGuiKey_Y, Key::Y}, {ImGuiKey_Z, Key::Z}};

	Vec2 FromTop(Vec2 inPixels)										{ return {inPixels.x, Screen::pSize().y - inPixels.y}; }

	void Panels::Start()
	{
		mContext = ImGui::CreateContext();
		ImGuiIO& io = ImGui::GetIO();
		io.IniFilename = nullptr;
		io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
		for (const auto& [theirs, ours] : cKeys)
			io.KeyMap[theirs] = static_cast<int>(ours);

		const char* font = "/usr/share/fonts/truetype/noto/NotoSans-Regular.ttf";
		const float size = std::max(14.0f, std::round(18.0f * UiScreen::pPixelsPerUnit()));
		if (std::filesystem::exists(font))
			io.Fonts->AddFontFromFileTTF(font, size);
		uint8_t* letters = nullptr;
		int width = 0, height = 0;
		io.Fonts->GetTexDataAsAlpha8(&letters, &width, &height);
		std::vector<uint8_t> pixels;								// textures count rows from the bottom
		for (int y = height; y-- > 0;)
			pixels.insert(pixels.end(), letters + y * width, letters + (y + 1) * width);
		mLetters = Texture::Create("Letters of developer panels", width, height, TextureFormat::Alpha8);
		mLetters->SetPixels(std::move(pixels));
		io.Fonts->SetTexID(&mLetters);

		ImGui::StyleColorsDark();
		ImGui::GetStyle().WindowRounding = 6.0f;
	}

	void Panels::ReadInput()
	{
		ImGuiIO& io = ImGui::GetIO();
		const auto& touches = Input::pHiddenTouches();
		const bool isTouched = !touches.empty();
		const Vec2 pointer = FromTop(isTouched ? touches.front().mPosition : Input::pPointer());
		io.MousePos = {pointer.x, pointer.y};
		io.MouseDown[0] = isTouched && touches.front().mPhase != TouchPhase::Ended;
		io.MouseWheel = DeveloperPanels::Covers(Input::pPointer()) ? Input::pScroll() : 0.0f;
		for (const auto& [theirs, ours] : cKeys)
			io.KeysDown[static_cast<int>(ours)] = Input::KeyHeld(ours);
		io.KeyCtrl = Input::KeyHeld(Key::Control);
		io.KeyShift = Input::KeyHeld(Key::Shift);
		io.AddInputCharactersUTF8(Input::pText().c_str());
	}

	void Panels::BeginFrame()
	{
		if (std::exchange(mInFrame, true))
			return;
		if (!mContext)
			Start();
		ImGuiIO& io = ImGui::GetIO();
		io.DisplaySize = {Screen::pSize().x, Screen::pSize().y};
		io.DeltaTime = std::max(Time::pRealStep(), 0.0001f);
		ReadInput();
		ImGui::NewFrame();
	}

	void Panels::Draw(Canvas& outCanvas)
	{
		mPlaces = std::exchange(mNewPlaces, {});
		if (!std::exchange(mInFrame, false))
			return;
		ImGui::ErrorCheckEndFrameRecover(nullptr);					// an error may have left a panel open
		ImGui::Render();
		const ImDrawData& data = *ImGui::GetDrawData();
		std::vector<Canvas::Vertex> vertices;
		std::vector<uint32_t> indices;
		for (int l = 0; l < data.CmdListsCount; ++l)
		{
			const ImDrawList& list = *data.CmdLists[l];
			vertices.clear();
			for (const ImDrawVert& vertex : list.VtxBuffer)
				vertices.push_back({UiScreen::FromPixels(FromTop({vertex.pos.x, vertex.pos.y})), {vertex.uv.x, 1.0f - vertex.uv.y}, vertex.col});
			for (const ImDrawCmd& command : list.CmdBuffer)
			{
				indices.clear();
				for (unsigned i = 0; i < command.ElemCount; ++i)
					indices.push_back(list.IdxBuffer[static_cast<int>(command.IdxOffset + i)] + command.VtxOffset);
				const Vec2 corner = UiScreen::FromPixels(FromTop({command.ClipRect.x, command.ClipRect.w}));
				const Vec2 size = Vec2{command.ClipRect.z - command.ClipRect.x, command.ClipRect.w - command.ClipRect.y} / UiScreen::pPixelsPerUnit();
				if (!indices.empty() && size.x > 0.0f && size.y > 0.0f)
					outCanvas.Add(vertices, indices, *static_cast<const AssetOf<Texture>*>(command.GetTexID()), Rect{corner.x, corner.y, size.x, size.y});
			}
		}
	}
}

bool PanelsOnCanvas::pAny()						{ return State<Panels>().mInFrame || !State<Panels>().mPlaces.empty(); }
void PanelsOnCanvas::Draw(Canvas& outCanvas)	{ State<Panels>().Draw(outCanvas); }

bool DeveloperPanels::Begin(const std::string& inTitle, Rect inFirstPlace)
{
	State<Panels>().BeginFrame();
	ImGui::SetNextWindowPos({inFirstPlace.x, inFirstPlace.y}, ImGuiCond_FirstUseEver);
	ImGui::SetNextWindowSize({inFirstPlace.mWidth, inFirstPlace.mHeight}, ImGuiCond_FirstUseEver);
	const bool open = ImGui::Begin(inTitle.c_str());
	const ImVec2 corner = ImGui::GetWindowPos(), size = ImGui::GetWindowSize();
	State<Panels>().mNewPlaces.push_back({corner.x, corner.y, size.x, size.y});
	return open;
}

void DeveloperPanels::End()																{ ImGui::End(); }
void DeveloperPanels::Scale(float inFactor)												{ ImGui::SetWindowFontScale(inFactor); }
void DeveloperPanels::Text(const std::string& inText)									{ ImGui::TextWrapped("%s", inText.c_str()); }
bool DeveloperPanels::Toggle(const std::string& inName, bool& ioValue)					{ return ImGui::Checkbox(inName.c_str(), &ioValue); }
bool DeveloperPanels::Slider(const std::string& inName, float& ioValue, float inLowest, float inHighest)	{ return ImGui::SliderFloat(inName.c_str(), &ioValue, inLowest, inHighest); }
bool DeveloperPanels::Button(const std::string& inName)									{ return ImGui::Button(inName.c_str()); }
void DeveloperPanels::SameLine()														{ ImGui::SameLine(); }

void DeveloperPanels::Rows(const std::string& inName, int inCount, float inHeight, const std::function<void(int)>& inDrawRow)
{
	if (ImGui::BeginChild(inName.c_str()))
	{
		ImGuiListClipper clipper;
		clipper.Begin(inCount, inHeight);
		while (clipper.Step())
			for (int row = clipper.DisplayStart; row < clipper.DisplayEnd; ++row)
			{
				ImGui::PushID(row);
				inDrawRow(row);
				ImGui::PopID();
			}
	}
	ImGui::EndChild();
}

bool DeveloperPanels::Covers(Vec2 inPixels)
{
	const auto& places = State<Panels>().mPlaces;
	return std::any_of(places.begin(), places.end(), [&](const Rect& place) { return place.Contains(FromTop(inPixels)); });
}
