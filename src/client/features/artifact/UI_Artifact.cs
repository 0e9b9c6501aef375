/*
 * Shows one artifact at a time and plays the effect of an attempt before its result appears.
 * Choosing a tab sets the artifact, choosing a slot button sets the slot, and slot 0 stands for
 * the artifact as a whole. When the manager reports an attempt, a routine plays the effect, waits,
 * and only then refreshes the panels and marks. Until then the slot panel's IsEnchanting flag
 * holds back refreshes that would give the result away. Hiding the screen cuts the wait short but
 * still tells the outcome.
 */
using System.Collections;
using Engine;

/// <summary>An artifact with its slots around it; beside it what it gives, or the chosen slot. The result of an attempt shows after its effect.</summary>
public sealed class UI_Artifact : PageScreen, IHoldsStatusGrowth
{
    private const float EnchantSeconds = 1.3f;

    /// <summary>
    /// Not null exactly while an attempt's effect is awaited; StopEnchant uses this to say whether
    /// there was one.
    /// </summary>
    private Routine? m_enchantCoroutine;
    /// <summary>
    /// Artifacts and slots count from 1, tabs and buttons from 0, so the methods here convert by
    /// one. -1 means that nothing was chosen yet.
    /// </summary>
    private int m_selectedArtifact = -1, m_selectedSlot = -1;

    /// <summary>A tab for each artifact.</summary>
    public UI_TabControl_Basic m_uiTabControl;

    /// <summary>For each artifact the buttons of its slots.</summary>
    public UI_TabControl_Artifact[] m_uiSlotTabControl = [];
    public UI_ArtifactPageInfo m_uiPageInfo;
    public UI_ArtifactSlotInfo m_uiSlotInfo;
    public UIEffectLoader m_fxEnchant, m_fxEnchantSuccess, m_fxEnchantFail;

    private static ArtifactManager Manager => ArtifactManager.instance;
    private static ArtifactIndicatorInformation Marks => IndicatorManager.ArtifactIndicatorInformation;
    /// <summary>
    /// Needs a chosen artifact: with the initial -1 the index would be -2 and throw.
    /// </summary>
    private UI_TabControl_Artifact Slots => m_uiSlotTabControl[m_selectedArtifact - 1];

    public override void OnAwake()
    {
        m_uiTabControl.OnSelectTabEvent.Add(OnSelectTabEvent);
        foreach (var slots in m_uiSlotTabControl)
        {
            slots.OnSelectTabEvent.Add(OnSelectSlotTabEvent);
            slots.SetActiveObject(false);
        }
        // The parameters are artifact numbers from 1, so artifact 3 hides tab 2. A number without
        // a tab is skipped, and no list at all hides nothing.
        foreach (var artifact in UserDataStorage.ContentLimitInfo.Value.GetContentHideParams(E_CONTENT_TYPE.ARTIFACT) ?? [])
        {
            if (m_uiTabControl.IsValidTabIndex(artifact - 1))
                m_uiTabControl.TabButtonList[artifact - 1].SetActiveObject(false);
        }
    }

    public void OnSelectTabEvent(int tabIndex)
    {
        m_selectedArtifact = tabIndex + 1;
        m_uiPageInfo.UpdateView(m_selectedArtifact);
        foreach (var (artifact, slots) in m_uiSlotTabControl.Index())
            slots.SetActiveObject(artifact == tabIndex);
        // Comes after the new artifact's number is set, because the marks and the activated state
        // are read for that number.
        RefreshSlotPage();
        Slots.SelectTabView(-1);
    }

    /// <param name="slotIndex">0 for the whole artifact.</param>
    public void OnSlotClick(int artifactIndex, int slotIndex)
    {
        // The first argument is used as a tab counted from 0, so 0 opens artifact 1. The tab goes
        // first because it decides which group of buttons Slots is in the last step.
        OnSelectTabEvent(artifactIndex);
        UpdateSelectedSlot(slotIndex);
        Slots.SelectTabView(slotIndex - 1);
    }

    /// <summary>
    /// Button 0 is slot 1; -1, no button, becomes slot 0 and so brings back the page of the whole
    /// artifact.
    /// </summary>
    public void OnSelectSlotTabEvent(int tabIndex) => UpdateSelectedSlot(tabIndex + 1);

    /// <param name="slot">0 for what the whole artifact gives.</param>
    public void UpdateSelectedSlot(int slot)
    {
        m_selectedSlot = slot;
        m_uiPageInfo.SetActiveObject(slot < 1);
        m_uiSlotInfo.SetActiveObject(slot >= 1);
        ShowCurrentSlot();
    }

    /// <summary>While an attempt is being shown, the slot keeps the level that it had.</summary>
    public void RefreshCurrentSlotInfo()
    {
        // The manager already has the new level while the effect plays. Refresh repeats the level
        // the panel holds, whereas ShowCurrentSlot would fetch the new one.
        if (m_uiSlotInfo.IsEnchanting)
            m_uiSlotInfo.Refresh();
        else
            ShowCurrentSlot();
    }

    public void RefreshSlotPage()
    {
        // Before the first tab is chosen, Slots would index out of range.
        if (m_selectedArtifact < 1)
            return;

        // One slot still at level 0 turns this false, and with it the effect for a fully activated
        // artifact.
        var all = true;
        foreach (var (i, slot) in Slots.GetButtons<UI_TabButton_Artifact>().Index())
        {
            var isActivated = Manager.GetSlotLevel(m_selectedArtifact, i + 1) > 0;
            slot.SetActivated(isActivated);
            slot.SetTagAttention(Marks.IsEnchantableSlot(m_selectedArtifact, i + 1));
            all &= isActivated;
        }
        if (Slots.AllActivated is var effect && effect.Exists())
            effect.PlayWhile(all);
        // The tab marks cover each artifact, not just the open one. They rest on the indicator's
        // last check, so that has to be up to date before this runs.
        foreach (var (artifact, slots) in m_uiSlotTabControl.Index())
            m_uiTabControl.SetTabButtonTagAttention(artifact, slots.TabButtonList.Index().Any(slot => Marks.IsEnchantableSlot(artifact + 1, slot.Index + 1)));
    }

    protected override void WhenStarted()
    {
        // Opens the first tab that is active, since OnAwake may have hidden the first ones. If
        // none is, no artifact gets chosen.
        if (Array.Find(m_uiTabControl.TabButtonList, static tab => tab.Owner.Active) is var first && first.Exists())
            m_uiTabControl.OnSelectTab(first.TabIndex);
    }

    protected override void WhenEnabled()
    {
        // Subscribing and unsubscribing are handed over as a pair, so a hidden screen starts no
        // effects.
        WhileShown.Add(() => Manager.OnArtifactEnchant += OnArtifactEnchant, () => Manager.OnArtifactEnchant -= OnArtifactEnchant);
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.CommonCurrency, RefreshCurrentSlotInfo);
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => OnItemsChanged());
        RefreshCurrentSlotInfo();
    }

    protected override void WhenDisabled()
    {
        // The stopped routine can no longer reach its own TellOutcome, so it is called here. With
        // no attempt on show there is nothing to tell.
        if (StopEnchant() && CharacterManager.instance.Exists())
            TellOutcome();
    }

    private void OnItemsChanged()
    {
        // Spending the material also changes the inventory, and redrawing the buttons then would
        // come before the effect ends. CO_Enchant redraws them itself.
        if (!m_uiSlotInfo.IsEnchanting)
            RefreshSlotPage();
    }

    private void ShowCurrentSlot() => m_uiSlotInfo.UpdateView(m_selectedArtifact, m_selectedSlot, Manager.GetSlotLevel(m_selectedArtifact, m_selectedSlot));

    private void OnArtifactEnchant(bool success, int artifactIndex, int slotIndex, int level)
    {
        // Ends an effect that is still running. It also clears IsEnchanting, so the flag has to be
        // set after it.
        StopEnchant();
        m_uiSlotInfo.IsEnchanting = true;
        m_enchantCoroutine = StartRoutine(CO_Enchant(success, Slots.TabButtonList[slotIndex - 1]));
    }

    private IEnumerator CO_Enchant(bool success, UI_TabButton_Basic slot)
    {
        PlayAt(slot, m_fxEnchant);
        yield return Wait.Seconds(EnchantSeconds);
        PlayAt(slot, success ? m_fxEnchantSuccess : m_fxEnchantFail);
        // Field and flag are cleared before the refresh: with the flag still set, the panel would
        // only repeat the old level. The empty field also keeps WhenDisabled from telling the same
        // outcome again.
        m_enchantCoroutine = null;
        m_uiSlotInfo.IsEnchanting = false;
        RefreshCurrentSlotInfo();
        // Renews the indicator's set of raisable slots, which RefreshSlotPage reads next; the
        // other way round the buttons would show the old marks.
        TellOutcome();
        RefreshSlotPage();
    }

    /// <summary>False when none was being shown.</summary>
    private bool StopEnchant()
    {
        // Has to be read before the field is cleared.
        var isShown = m_enchantCoroutine is not null;
        StopRoutine(m_enchantCoroutine);
        m_enchantCoroutine = null;
        m_uiSlotInfo.IsEnchanting = false;
        return isShown;
    }

    /// <summary>Also when the player does not wait for the effect.</summary>
    private static void TellOutcome()
    {
        // The inventory and currency are updated before the manager stores the new level, so a
        // check they set off still judged the old one. This one sees the new level.
        Marks.CheckEnchantableArtifacts();
        UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
    }

    private static void PlayAt(UI_TabButton_Basic slot, UIEffectLoader effect)
    {
        // Each effect is a single object that moves from slot to slot, so it is put under the
        // button and its place reset before it plays.
        effect.Owner.SetParent(slot.Owner);
        effect.rectTransform.Place = default;
        effect.ForcePlay();
    }
}

/// <summary>What an artifact is, and what its slots give together.</summary>
public sealed class UI_ArtifactPageInfo : BComponent
{
    public Label m_title, m_description, m_statusNames, m_statusValues;
    public SceneObject m_nothing;

    public void UpdateView(int artifactIndex)
    {
        // An unknown artifact leaves the earlier texts standing.
        if (ArtifactDataTable.instance.Get(artifactIndex) is not { } artifact)
            return;

        (m_title.Text, m_description.Text) = (artifact.Name, artifact.Description);
        var status = new StatusCollection();
        // Goes through slots 1 to the count, which fits only if an artifact's slots are numbered
        // without gaps. A level that has no row adds nothing.
        for (var slot = 1; slot <= ArtifactDataTable.instance.GetSlotCount(artifactIndex); slot++)
            ArtifactDataTable.instance.Get(artifactIndex, slot, ArtifactManager.instance.GetSlotLevel(artifactIndex, slot))?.AddStats(status);
        // Names and values are written to two labels line by line, so both have to come from this
        // one filtered list to stay side by side.
        var stats = status.List.Where(static stat => stat.Value_Total != 0).ToList();
        m_nothing.Active = stats.Count == 0;
        m_statusNames.Text = string.Join('\n', stats.Select(static stat => stat.Name));
        m_statusValues.Text = string.Join('\n', stats.Select(static stat => stat.GetDisplayString()));
    }

    protected override void WhenEnabled() => WhileShown.Add(ArtifactManager.instance.OnArtifactUpdate, (artifact, _, _) => UpdateView(artifact));
}
