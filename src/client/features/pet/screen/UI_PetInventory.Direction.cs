using System.Collections;
using Engine;

// How a result is shown: an effect on the pet, and its joy. What the server has answered is carried out when that is over.
public sealed partial class UI_PetInventory
{
    private Action? m_whenPlayed;
    private Routine? m_GrowUpDirection;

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
        m_InventoryTab.Interactable = false;
        EffectManager.instance.CreateEffectAsync(effectName, pet, pet.Owner, CreateOptions.IgnoreConfig | CreateOptions.EnsureCreation, (_, effect, _) =>
        {
            if (m_whenPlayed == onComplete)
                m_GrowUpDirection = StartRoutine(CoPlay(pet, effect.Exists() ? effect.m_length : 0, alarm));
        });
    }

    private IEnumerator CoPlay(PetObject pet, float seconds, bool alarm)
    {
        pet.PlayAnim((PetObject.PETSTATE)Chance.Source.Next((int)PetObject.PETSTATE.Emotion3 + 1));
        if (alarm && CurPage is ePetPage.ePetLevelUp or ePetPage.ePetUpgrade)
            UI_SystemMessage.Show(CurPage == ePetPage.ePetLevelUp ? TextEnum.UI_PET_18 : TextEnum.UI_PET_19, playTime: seconds);
        yield return Wait.Seconds(seconds);
        m_GrowUpDirection = null;
        FinishGrowUpDirection();
    }

    private void FinishGrowUpDirection()
    {
        if (m_GrowUpDirection is { } routine)
            StopRoutine(routine);
        m_GrowUpDirection = null;
        if (m_whenPlayed is not { } finish)
            return;

        m_whenPlayed = null;
        m_InventoryTab.Interactable = true;
        finish();
    }
}
