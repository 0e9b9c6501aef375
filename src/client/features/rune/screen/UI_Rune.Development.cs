/*
 * Runs the growth mode of the rune screen, where runes are upgraded, composed, reinforced or
 * decomposed. OpenDevelopment puts the panel in the relic's place and LeaveDevelopment brings the
 * relic back. m_State tells which tab is meant: a press in the list goes through
 * ChooseForDevelopment to that tab's DataSource. The tab's button sends the request under Await,
 * and the replies handled here clear the choice and redraw the list.
 */
using Engine;
using TabTypes = UI_RuneDevelopment.TabTypes;

// Growing runes, in place of the relic: the runes are chosen in the list, and each reply shows what has become of them.
public sealed partial class UI_Rune
{
    /// <summary>
    /// Made when development is first opened, then only hidden and shown. It is null until then.
    /// </summary>
    private UI_RuneDevelopment? m_RuneDev;

    public SceneObject m_PanelRuneDevelopment, m_PanelScreenBlocker, m_RuneDevelopmentEffect, m_PanelRunePopupCenter;
    public UI_RuneDevelopment m_PrefabRuneDevelopment;

    public UI_RuneDevelopment? RuneDev => m_RuneDev;
    bool IHoldsStatusGrowth.HoldsStatusGrowth => IsDevelopmentActive;

    public bool IsDevelopmentActive => m_RuneDev.Exists() && m_RuneDev.Owner.Active;

    /// <summary>Opens a way to grow runes, with none chosen yet. Other states open nothing.</summary>
    public void OpenRuneDevelopment(States states)
    {
        if (states is States.DevUpgrade or States.DevCompose or States.DevReinforce)
            OpenDevelopment(states, null);
    }

    /// <summary>
    /// The counterpart of StateOf. A new tab needs an entry in both and in Choose; without one it
    /// falls back to Reinforce.
    /// </summary>
    private static TabTypes TabOf(States state) => state switch
    {
        States.DevUpgrade => TabTypes.Upgrade,
        States.DevCompose => TabTypes.Compose,
        States.DevDecompose => TabTypes.Decompose,
        _ => TabTypes.Reinforce,
    };

    private static States StateOf(TabTypes tab) => tab switch
    {
        TabTypes.Upgrade => States.DevUpgrade,
        TabTypes.Compose => States.DevCompose,
        TabTypes.Decompose => States.DevDecompose,
        _ => States.DevReinforce,
    };

    /// <summary>
    /// With a null rune the tab opens empty and the player chooses from the list.
    /// </summary>
    private void OpenDevelopment(States state, InvenItemClient? rune)
    {
        if (!m_RuneDev.Exists())
            m_RuneDev = CreateDevelopment();
        TopBar.SetCurrentTitleText(TextEnum.UI_RuneDevelopment_100443);

        // An upgrade takes stones, which are on the other tab.
        m_TabInventory.SelectedIndex = (int)(state == States.DevUpgrade && rune is not null ? TabInventory.Material : TabInventory.Rune);
        SetState(state);
        m_RuneDev.SetActiveObject(true);
        m_RuneDev.SelectedTab = TabOf(state);
        // Comes after the state and the tab are set, so that the rune lands in the panel now on
        // show. A null clears what that panel held.
        Choose(state, rune);
        m_PanelRelicGroup.Active = false;
        UpdateView_Inventory();
    }

    /// <summary>
    /// Undoes OpenDevelopment. The relic, the list and the set status are drawn again, since runes
    /// may have grown or gone in the meantime.
    /// </summary>
    private void LeaveDevelopment()
    {
        TopBar.SetCurrentTitleText(TextEnum.UI_Rune_100094);
        SetState(States.None);
        m_RuneDev.ShowIf(false);
        m_PanelRelicGroup.Active = true;
        UpdateView_RuneRelic();
        UpdateView_Inventory();
        UpdateView_SetStatus(closeDetailInfoUI: true);
    }

    /// <summary>
    /// Handlers are attached here, once per panel. Attaching them at each opening would make one
    /// press send several requests.
    /// </summary>
    private UI_RuneDevelopment CreateDevelopment()
    {
        var panel = m_PrefabRuneDevelopment.ShowCopy(m_PanelRuneDevelopment);
        panel.TabChanged.Add(runeDev_TabChanged);
        panel.Upgrade.ClickUpgrade.Add(runeDevUpgrade_ClickUpgrade);
        panel.Compose.ClickCompose.Add(runeDevCompose_ClickCompose);
        panel.Decompose.ClickDecompose.Add(OnClickDecomposeFromRuneDevDecompose);
        panel.Reinforce.OnClickReinforce.Add(runeDevReinforce_ClickReinforce);
        panel.Reinforce.OnClickBonusHelp.Add(ShowBonusHelp);
        panel.Reinforce.OnUpdateView.Add(runeDevReinforce_UpdateView);
        // The list takes no presses during a continuous run, so the chosen rune and its materials
        // cannot be changed from there until it stops.
        panel.Reinforce.OnStartContinuousReinforce.Add(() => SetListInteractable(false));
        panel.Reinforce.OnStopContinuousReinforce.Add(() => SetListInteractable(true));
        panel.Reinforce.OnPlayEffectCompleted_MovingMaterial.Add(UpdateView_RuneRelic);
        panel.Reinforce.OnPlayEffectCompleted.Add(OnAttemptShown);
        // Each of these takes a rune out of a panel, and the list has to be drawn again after it.
        foreach (var change in (ReadOnlySpan<XAction>)[
            panel.Upgrade.ClearMainItem, panel.Compose.ClearMainItem, panel.Compose.RemoveMaterial, panel.Decompose.ClearMainItem,
            panel.Reinforce.OnClearMainItem, panel.Reinforce.OnClearMaterialItem])
            change.Add(UpdateView_Inventory);
        return panel;
    }

    private void runeDev_TabChanged(TabTypes tab)
    {
        // An upgrade may have left the list on the materials, while a newly chosen tab starts with
        // choosing a rune.
        m_TabInventory.SelectedIndex = (int)TabInventory.Rune;
        SetState(StateOf(tab));
        UpdateView_Inventory();
    }

    /// <summary>Forgets the runes that were chosen in a state.</summary>
    private void ClearDevelopment(States state)
    {
        // Relies on the order of States: the development states must stand at DevUpgrade or later,
        // as the earlier ones have no panel to clear.
        if (state >= States.DevUpgrade && m_RuneDev.Exists())
            Choose(state, null);
    }

    /// <summary>
    /// The panel must exist when a development state is passed; other states are ignored.
    /// </summary>
    private void Choose(States state, InvenItemClient? rune)
    {
        switch (state)
        {
            case States.DevUpgrade:
                m_RuneDev!.Upgrade.DataSource = rune;
                break;
            case States.DevCompose:
                m_RuneDev!.Compose.DataSource = rune;
                break;
            case States.DevReinforce:
                m_RuneDev!.Reinforce.DataSource = rune;
                break;
            case States.DevDecompose:
                m_RuneDev!.Decompose.DataSource = rune;
                break;
        }
    }

    /// <summary>The first rune is the one to grow, further ones are its materials.</summary>
    private void ChooseForDevelopment(InvenItemClient rune)
    {
        // Ignores presses while the list shows something other than runes, and presses on disabled
        // entries.
        if (!ShowsRunes || rune.isDisabled)
            return;

        // True from the second rune on: the first press in DevCompose sets the main rune, and
        // later ones add materials.
        var isFillingUp = m_State == States.DevCompose && m_RuneDev!.Compose.DataSource is not null;

        // The next rune may take its place in the list. Only who composes means to press there again and again.
        if (!isFillingUp)
            LatePresses.TakeAsOne();
        // With a main rune set, reinforcing toggles the pressed rune as a material. Upgrade and
        // decompose take no materials from here, so each press there replaces the chosen rune.
        if (m_State == States.DevReinforce && m_RuneDev!.Reinforce.DataSource is not null)
            m_RuneDev.Reinforce.ToggleMaterial(rune);
        else if (isFillingUp)
            AddToCompose(m_RuneDev!.Compose, rune);
        else
            Choose(m_State, rune);
        UpdateView_Inventory();
    }

    private static void AddToCompose(UI_RuneDevelopmentCompound compose, InvenItemClient rune)
    {
        // With room for 2 materials the third press is refused with a message, and the two already
        // chosen stay.
        if (compose.DataSourceMaterials.Count >= compose.AllowMaterialCount)
        {
            UI_BMessageBox.Show(TextEnum.UI_Rune_100441);
            return;
        }
        compose.DataSourceMaterials.Add(rune);
        // The materials are drawn with the new one among them before it is selected.
        compose.UpdateView_Materials();
        compose.SelectMaterialItem(rune);
    }

    private void runeDevUpgrade_ClickUpgrade(InvenItemClient rune)
    {
        Await(PacketFlow_Rune.OnRuneUpgraded, OnRaised);
        PacketFlow_Rune.CS_Upgrade(Character.CharacterNumber, rune.serial);
        // Marks the start and does not wait for the reply; the sound of the result follows in
        // OnRaised.
        SoundManager.instance.PlayUISoundByKey(UI_RuneDevelopment.StartSound);
    }

    private void runeDevCompose_ClickCompose(InvenItemClient rune)
    {
        Await(PacketFlow_Rune.OnRuneComposed, OnRaised);
        // The serials are copied when the button is pressed, so the request holds the materials as
        // they are at that moment.
        PacketFlow_Rune.CS_Compose(Character.CharacterNumber, rune.serial, [.. m_RuneDev!.Compose.DataSourceMaterials.Select(static material => material.serial)]);
        SoundManager.instance.PlayUISoundByKey(UI_RuneDevelopment.StartSound);
    }

    /// <summary>
    /// Handles the replies to both upgrade and compose. The chosen runes are cleared and the screen
    /// is redrawn whatever the result, since the bag may no longer hold them as they were. Sound,
    /// popup and growth display need a rune in the reply.
    /// </summary>
    private void OnRaised(E_RESULT result, InvenItemClient? rune)
    {
        ClearDevelopment(m_State);
        m_TabInventory.SelectedIndex = (int)TabInventory.Rune;
        // FindEquipedSlot gives the slot if the raised rune is worn on the open relic, and
        // Slot_None if it is in the bag or on another one.
        ShowChange(rune, FindEquipedSlot(rune));
        if (rune is not null)
        {
            SoundManager.instance.PlayUISoundByKey(UI_RuneDevelopment.ResultSound);
            ShowDevelopmentResultPopup(rune);
            UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
        }
        ShowFailure(result);
    }

    private void OnClickDecomposeFromRuneDevDecompose(InvenItemClient rune)
    {
        // Redraws the list and the bag's size, as a decomposed rune leaves room behind.
        Await(PacketFlow_Item.OnItemDecomposition, _ =>
        {
            ClearDevelopment(m_State);
            UpdateView_Inventory();
            UpdateView_InventorySize();
        });
        PacketFlow_Item.CS_ItemDecomposition(rune.serial);
    }

    /// <summary>
    /// Shows the grown rune in a popup made for this one result and destroyed on closing. The top
    /// bar is blocked meanwhile, and only the OnClosed handler frees it, so the popup has to close
    /// through CloseUI.
    /// </summary>
    private void ShowDevelopmentResultPopup(InvenItemClient rune)
    {
        m_RuneDevelopmentEffect.Active = m_PanelRunePopupCenter.Active = true;
        var popup = m_PrefabRunePopup.ShowCopy(m_PanelRunePopupCenter);
        (popup.DataSourceRelic, popup.DataSource) = (Relic, rune);
        // Keeps the lock but hides the option buttons, so of the host's actions only bonus help
        // needs a handler here. The relic and the rune must be set before this call.
        popup.UpdateView(true, true);
        popup.OnClickBonusHelp.Add(ShowBonusHelp);
        popup.OnClosed.Add(closed =>
        {
            closed.Owner.Destroy();
            m_RuneDevelopmentEffect.Active = m_PanelRunePopupCenter.Active = false;
            TopBar.SetInteractable(true);
        });
        popup.slotEffect.Active = true;
        popup.TellResult();
        TopBar.SetInteractable(false);
    }
}
