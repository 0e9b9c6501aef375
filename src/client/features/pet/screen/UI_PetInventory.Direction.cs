using System.Collections;
using Engine;

// How a result is shown: an effect on the pet, and its joy. The bag beside it stays as it was until that is over.
public sealed partial class UI_PetInventory
{
    private const float NoticeSeconds = 2, SecondsWithoutEffect = 5;

    private Action? m_whenPlayed;
    private Routine? m_GrowUpDirection, m_NoticeRoutine;

    public SceneObject m_Notice;
    public Label m_NoticeText;

    public bool IsPlayingGrowUpDirection => m_whenPlayed is not null;

    /// <summary>Runs <paramref name="onComplete"/> once in any case; at once when there is nothing to see.</summary>
    /// <param name="alarm">The pet has reached something that the player should read.</param>
    private void PlayGrowUpDirection(string effectName, bool alarm, Action onComplete)
    {
        FinishGrowUpDirection();
        if (UIPage_Pet.FieldPreviewPetObject is var pet && !pet.Exists())
        {
            onComplete();
            return;
        }

        m_whenPlayed = onComplete;
        m_InventoryTab.Interactable = m_GrowUpPage.m_CanvasGroup.TakesInput = false;
        EffectManager.instance.CreateEffectAsync(effectName, pet, pet.Owner, CreateOptions.IgnoreConfig | CreateOptions.EnsureCreation, (_, effect, _) =>
        {
            if (m_whenPlayed == onComplete)
                m_GrowUpDirection = StartRoutine(CoPlay(pet, effect.Exists() ? effect.m_length : SecondsWithoutEffect, alarm));
        });
    }

    private IEnumerator CoPlay(PetObject pet, float seconds, bool alarm)
    {
        pet.PlayAnim((PetObject.PETSTATE)Chance.Source.Next((int)PetObject.PETSTATE.Emotion3 + 1));
        if (alarm && CurPage is ePetPage.ePetLevelUp or ePetPage.ePetUpgrade)
            ShowNotice(CurPage == ePetPage.ePetLevelUp ? TextEnum.UI_PET_18 : TextEnum.UI_PET_19, seconds + NoticeSeconds);
        yield return Wait.Seconds(seconds);
        m_GrowUpDirection = null;
        FinishGrowUpDirection();
        if (pet.Exists())
            pet.PlayAnim(PetObject.PETSTATE.Idle);
    }

    /// <summary>On the stage, where it covers nothing.</summary>
    private void ShowNotice(TextEnum text, float seconds)
    {
        StopRoutine(m_NoticeRoutine);
        (m_Notice.Active, m_NoticeText.Text) = (true, text.Text());
        m_NoticeRoutine = StartRoutine(CoHideNotice(seconds));
    }

    private IEnumerator CoHideNotice(float seconds)
    {
        yield return Wait.Seconds(seconds);
        m_Notice.Active = false;
    }

    private void FinishGrowUpDirection()
    {
        if (m_GrowUpDirection is { } routine)
            StopRoutine(routine);
        m_GrowUpDirection = null;
        if (m_whenPlayed is not { } finish)
            return;

        m_whenPlayed = null;
        m_InventoryTab.Interactable = m_GrowUpPage.m_CanvasGroup.TakesInput = true;
        finish();
        UpdateInventory();
    }
}
