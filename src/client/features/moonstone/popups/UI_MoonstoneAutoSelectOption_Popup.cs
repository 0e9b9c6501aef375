/*
 * Keeps the limits for choosing completion materials in their own stored fields, apart from those
 * for selling. The base class reads and saves them through the two methods here.
 */
using static ClientConfigData.Keys.Moonstone;

/// <summary>The limits within which materials are chosen automatically.</summary>
public sealed class UI_MoonstoneAutoSelectOption_Popup : UI_MoonstoneLimits_Popup
{
    protected override void LoadStoredSliderValues()
    {
        // Completion is a percentage and has a fixed range. The ranges of grade and rarity come
        // from the client config, with the second argument used when a key is missing.
        Load(m_CompletionSlider, 0, 100, Stored.MoonstoneDevelopCompletionAutoSelectCompletion, Number(m_CompletionSliderValueText));
        Load(m_GradeSlider, Config(CompletionAutoSelectGradeMin, 1), Config(CompletionAutoSelectGradeMax, 7), Stored.MoonstoneDevelopCompletionAutoSelectGrade, GradeName(m_GradeSliderValueText));
        Load(m_RaritySlider, Config(CompletionAutoSelectRarityMin, 0), Config(CompletionAutoSelectRarityMax, 3), Stored.MoonstoneDevelopCompletionAutoSelectRarity, Number(m_RaritySliderValueText));
    }

    protected override void SaveSliderValues()
    {
        Stored.MoonstoneDevelopCompletionAutoSelectCompletion = Completion;
        Stored.MoonstoneDevelopCompletionAutoSelectGrade = Grade;
        Stored.MoonstoneDevelopCompletionAutoSelectRarity = Rarity;
    }
}
