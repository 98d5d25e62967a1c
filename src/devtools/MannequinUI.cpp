#include "devtools/MannequinUI.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/OutfitData.h"
#include "avatar/figure/Mannequin.h"
#include "platform/core/Screen.h"
#include "platform/ui/DeveloperPanels.h"

REGISTER(MannequinUI)
REGISTER(SerObjGUI)

void MannequinUI::Created()
{
	BaseBehaviour::Created();
	const ArticleCatalogue* catalogue = ArticleCatalogue::Instance().Get();
	if (!catalogue || !mann)
		return;
	for (const ArticleType type : {ArticleType::Shirt, ArticleType::Shorts, ArticleType::Shoes})
		if (const auto articles = (*catalogue)[type]; !articles.empty())
			mann->ApplyCategory(type, articles.front());
}

void MannequinUI::Frame()
{
	static constexpr std::pair<const char*, std::optional<ArticleType>> cTabs[] = {
		{"Balls", {}}, {"Shirts", ArticleType::Shirt}, {"Shorts", ArticleType::Shorts}, {"Shoes", ArticleType::Shoes}};
	const ArticleCatalogue* catalogue = ArticleCatalogue::Instance().Get();
	if (!catalogue || !mann)
		return;
	const float scale = std::min(Screen::pSize().x, Screen::pSize().y) <= 1024.0f ? 2.0f : 4.0f;		// for fingers
	const float height = 170.0f * scale;							// below the figure's hips
	if (DeveloperPanels::Begin("Outfit", {20.0f, Screen::pSize().y - height - 20.0f, 240.0f * scale, height}))
	{
		DeveloperPanels::Scale(scale);
		for (int tab = 0; tab < static_cast<int>(std::size(cTabs)); ++tab)
		{
			if (tab > 0)
				DeveloperPanels::SameLine();
			if (DeveloperPanels::Button(cTabs[tab].first))
				toolbar = tab;
		}
		if (const auto type = cTabs[toolbar].second)
			DrawCollection((*catalogue)[*type], (*mann)[*type], [&](Ref<AbstractArticle> inArticle) { mann->ApplyCategory(*type, inArticle); });
	}
	DeveloperPanels::End();
}

void MannequinUI::DrawCollection(const std::vector<Ref<AbstractArticle>>& inList, Ref<AbstractArticle> inCurrent, const std::function<void(Ref<AbstractArticle>)>& inSetter)
{
	for (const Ref<AbstractArticle>& article : inList)
	{
		if (article == inCurrent)
			DeveloperPanels::Text(article->name);
		else if (DeveloperPanels::Button(article->name))
			inSetter(article);
	}
}

void SerObjGUI::Frame()
{
	if (DeveloperPanels::Begin("Articles", {20.0f, 20.0f, 400.0f, 700.0f}) && ArticleCatalogue::Instance())
		DeveloperPanels::Text(ArticleCatalogue::Instance()->ToString());
	DeveloperPanels::End();
}
