#include "ui/panels/FrameFit.h"

#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/UiPanel.h"
#include "platform/ui/UiScreen.h"

REGISTER(FrameFit)

static constexpr float cCorner = 20.0f;								// units from the box's corner to the middle of the button that closes it

namespace
{
	/// From top to bottom, in units above the box's middle. Empty until something is added.
	struct Span
	{
		float mTop = -1e6f, mBottom = 1e6f;

		bool	pIsEmpty() const									{ return mTop < mBottom; }
		float	pMiddle() const										{ return (mTop + mBottom) * 0.5f; }
		void	Add(const Span& inOther)							{ mTop = std::max(mTop, inOther.mTop), mBottom = std::min(mBottom, inOther.mBottom); }
		void	Cut(const Span& inOther)							{ mTop = std::min(mTop, inOther.mTop), mBottom = std::max(mBottom, inOther.mBottom); }
		Span	Moved(float inBy) const								{ return {mTop + inBy, mBottom + inBy}; }
	};

	Span SpanOf(const Widget& inWidget)
	{
		if (!inWidget.pEnabled() || inWidget.pAlpha() <= 0.0f)
			return {};
		const Rect box = inWidget.LocalBounds();
		const auto* label = dynamic_cast<const Label*>(&inWidget);
		if (!label)
			return inWidget.GetClass().mName == "Widget" ? Span() : Span{box.Top(), box.y};
		if (label->pText().empty())
			return {};
		const float height = label->pTextSize().y, pivot = PartOf(label->pPivot()).y, top = box.y + box.mHeight * pivot + height * (1.0f - pivot);
		return {top, top - height};
	}

	/// None of all that isn't a list.
	Ref<UiPanel> ListOn(const SceneObject& inObject)
	{
		const Ref<UiPanel> panel = inObject.Get<UiPanel>();
		return panel && panel->pClips() ? panel : Ref<UiPanel>();
	}

	/// A list stays where it is, however far it is scrolled.
	Vec3 PlaceOf(const SceneObject& inObject)
	{
		const Ref<UiPanel> list = ListOn(inObject);
		return list ? list->pClipPlace() : inObject.pTransform().pLocalPosition();
	}

	/// Of all that an object shows, as seen from its place. Scales don't count: they belong to what pops up.
	Span SpanOf(const SceneObject& inObject, int inWidest)
	{
		Span span;
		if (!inObject.pActive())
			return span;
		if (const Ref<Widget> widget = inObject.Get<Widget>(); widget && widget->pWidth() <= inWidest)		// rays and glows reach beyond the box
			span = SpanOf(*widget);
		for (const SceneObject* child : inObject.pChildren())
			span.Add(SpanOf(*child, inWidest).Moved(PlaceOf(*child).y));
		if (const Ref<UiPanel> list = ListOn(inObject))
		{
			span = span.Moved(inObject.pTransform().pLocalPosition().y - list->pClipPlace().y);
			span.Cut({list->pClipCentre().y + list->pClipSize().y * 0.5f, list->pClipCentre().y - list->pClipSize().y * 0.5f});
		}
		return span;
	}
}

void FrameFit::Created()
{
	mBox = Get<Widget>();
	mHeight = static_cast<float>(mBox->pHeight());
}

float FrameFit::MovedBy(const SceneObject& inPart) const
{
	const auto place = mPlaces.find(&inPart);
	return place != mPlaces.end() && place->second.mY == PlaceOf(inPart).y ? place->second.mMoved : 0.0f;		// else somebody has placed it anew
}

void FrameFit::Move(SceneObject& ioPart, float inFromLayout)
{
	Vec3 place = PlaceOf(ioPart);
	const float way = inFromLayout - MovedBy(ioPart);
	if (std::abs(way) <= 0.01f)
		return;
	place.y += way;
	if (const Ref<UiPanel> list = ListOn(ioPart))
		list->pClipPlace(place);
	else
		ioPart.pTransform().pLocalPosition(place);
	mPlaces[&ioPart] = {place.y, inFromLayout};
}

void FrameFit::AfterFrame()
{
	Layout::DoPending();											// else the box would fit its rows a frame late
	struct Part { SceneObject* mObject; Span mSpan; };				// as in the layout
	std::vector<Part> above, parts;
	const Ref<SceneObject> head = pObject().Child("Head");
	const float headEnd = head && head->pActive() ? head->pTransform().pLocalPosition().y - MovedBy(*head) + SpanOf(*head, mBox->pWidth()).mBottom : mHeight * 0.5f;
	for (SceneObject* child : pObject().pChildren())
	{
		if (child->pName() == "Close")
			continue;
		const Span span = SpanOf(*child, mBox->pWidth()).Moved(PlaceOf(*child).y - MovedBy(*child));
		if (!span.pIsEmpty())
			(span.pMiddle() > headEnd || child == head.Get() ? above : parts).push_back({child, span});
	}
	std::ranges::sort(parts, std::ranges::greater(), [](const Part& p) { return p.mSpan.mTop; });

	// How far each part moves up, seen from the head
	std::vector<float> ways;
	float end = headEnd, way = 0.0f;								// of the row above; so far
	for (const Part& part : parts)
	{
		const float gap = end - part.mSpan.mTop;
		way += std::max(gap - _Gap, 0.0f) - (ways.empty() && head && gap >= 0.0f ? std::max(_LeastGap - gap, 0.0f) : 0.0f);		// what reaches over the head is meant to
		ways.push_back(way);
		end = std::min(end, part.mSpan.mBottom);
	}
	const float below = parts.empty() ? 0.0f : end + mHeight * 0.5f;
	const float height = mHeight - way - std::max(below - _Margin, 0.0f), edge = (height - mHeight) * 0.5f;
	for (const Part& part : above)
		Move(*part.mObject, edge);
	for (size_t i = 0; i < parts.size(); ++i)
		Move(*parts[i].mObject, edge + ways[i]);
	if (const int units = static_cast<int>(std::lround(height)); units != mBox->pHeight())
		mBox->pHeight(units);
	if (const Ref<SceneObject> close = pObject().Child("Close"))
	{
		const Ref<Widget> button = close->Get<Widget>();
		const float farthest = (UiScreen::pBounds().mWidth - static_cast<float>(button ? button->pWidth() : 0)) * 0.5f;		// long phones are narrow
		close->pTransform().pLocalPosition({std::min(static_cast<float>(mBox->pWidth()) * 0.5f - cCorner, farthest), height * 0.5f - cCorner, 0.0f});
	}
}
