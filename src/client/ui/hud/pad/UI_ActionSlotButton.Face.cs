/*
 * Turns the state of a slot into the button's icon, lock panel and texts, and remembers why an
 * unusable slot refuses a press. UpdateView sets all of this in one go, together with the length
 * of the cool-down, and puts out the link lights. BeginSkillPress later reads the stored reason
 * and calls ExplainRefusal, which answers with a notice, an offer to open a page or the ethos
 * skill selector. The reason is as old as the last UpdateView, while scene and weapon are looked
 * up at the press.
 */
using Engine;

// What the button shows of its slot, and what it says when the slot holds nothing to use.
public sealed partial class UI_ActionSlotButton
{
    private enum Refusal
    {
        None,
        EmptySpecialization,
        NoWeaponSkill,
        NoSubWeaponSkill,
        CannotTransform,
        CannotTransformHere,
    }

    /// <summary>
    /// Feeds IsCooling, so OpenChainWindow never opens a window for a chain skill that is locked or
    /// missing.
    /// </summary>
    private bool m_IsLockedOrEmpty;
    private Refusal m_refusal;

    public Sprite m_emptyIconSprite;
    public Sprite m_lockedIconSprite;
    [Optional] public Sprite? m_AwakenTransformEvadeSprite;
    public Image m_actionIcon;
    public SceneObject m_PanelLockFreeLevel;
    public Label m_TxtLockFreeLevel;

    /// <summary>Says that the empty slot can be filled.</summary>
    public SceneObject m_PanelActivedec;

    /// <summary>Warns that the transformation is about to end.</summary>
    [Optional] public SceneObject? m_AwakenTransformLimit;

    /// <param name="lockFreeLevel">The level at which a locked slot opens; -1 when no level opens it.</param>
    public void UpdateView(
        Skill? skill, float coolTimeLength, int lockFreeLevel, bool isLocked, bool isSpecialize, bool isSkill,
        bool isWeaponSkill, bool isSkill5, bool isAwakenTransform, bool isActiveSkill)
    {
        var canMap = UserDataStorage.AwakenTransformGaugeInformation.Value.CanAwakenTransformMap;
        var locked = isLocked || (isAwakenTransform && !canMap);
        m_IsLockedOrEmpty = locked || skill is null;
        // The transformation slot gets CannotTransform while isSkill is false, even on a map that
        // forbids it. With isSkill true, isLocked false and canMap false, locked becomes true and
        // the result is CannotTransformHere. An unlocked empty slot has a reason only if it is a
        // specialisation.
        m_refusal = (locked, isSkill) switch
        {
            (false, false) when isSpecialize => Refusal.EmptySpecialization,
            (true, false) when isWeaponSkill => Refusal.NoWeaponSkill,
            (true, false) when isSkill5 => Refusal.NoSubWeaponSkill,
            (true, false) when isAwakenTransform => Refusal.CannotTransform,
            (true, true) when isAwakenTransform && !canMap => Refusal.CannotTransformHere,
            _ => Refusal.None,
        };

        // A locked weapon slot counts as one that can be filled while an ethos weapon is worn, so
        // the lock panel gives way to m_PanelActivedec.
        var takesEthosSkill = locked && isWeaponSkill && UI_ActionSlotPad.EthosWeapon is not null;
        // The lock is tested first, so a locked slot shows the lock even when it holds a skill.
        m_actionIcon.Sprite = locked ? m_lockedIconSprite : skill is null ? m_emptyIconSprite : GameResourceManager.instance.GetSpriteFromPool(skill.Icon);
        m_PanelActivedec.Active = takesEthosSkill || m_refusal == Refusal.EmptySpecialization;
        m_PanelLockFreeLevel.Active = locked && !takesEthosSkill;
        m_TxtLockFreeLevel.Text = GetLockText(lockFreeLevel, isAwakenTransform, canMap);

        SetMaxCoolTime(coolTimeLength);
        SetShowLimitEffect(false);
        // Links lit for the former content must not outlive it. This also sets m_LinkStartTime
        // back to -1.
        SwitchLinksOff();
        m_LinkPress.ShowIf(false);
        m_LinkEnemyPress.ShowIf(false);
    }

    public void SetShowLimitEffect(bool show) => m_AwakenTransformLimit.ShowIf(show);

    /// <summary>Shows the dodge of the transformed character.</summary>
    public void UpdateIcon()
    {
        // The icon stays until the next UpdateView, which sets it again from the skill.
        if (m_AwakenTransformEvadeSprite is not null)
            m_actionIcon.Sprite = m_AwakenTransformEvadeSprite;
    }

    /// <summary>
    /// A level of 20 gives the message with 20 in it, while 0 and -1 give an empty text. The
    /// transformation slot ignores the level and explains itself by the map.
    /// </summary>
    private static string GetLockText(int lockFreeLevel, bool isAwakenTransform, bool canMap)
    {
        if (isAwakenTransform)
            return TextDataTable.instance.GetText(canMap ? TextEnum.AWAKEN_TRANSFORM_MSG_01 : TextEnum.AWAKEN_TRANSFORM_MSG_03);
        return lockFreeLevel > 0 ? TextDataTable.instance.GetTextFormat(TextEnum.MESSAGE_UI_ActionSlotButton_01, lockFreeLevel) : "";
    }

    private void ExplainRefusal()
    {
        switch (m_refusal)
        {
            case Refusal.EmptySpecialization: OfferSpecializations(); break;
            case Refusal.NoWeaponSkill: OfferWeaponSkill(); break;
            case Refusal.NoSubWeaponSkill: Notify(TextEnum.TEXT_SUBWEAPON_02); break;
            case Refusal.CannotTransform: Notify(TextEnum.AWAKEN_TRANSFORM_MSG_02); break;
            case Refusal.CannotTransformHere: Notify(TextEnum.AWAKEN_TRANSFORM_MSG_04); break;
        }
    }

    private static void Notify(TextEnum message) => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, message);

    private static void OfferSpecializations()
    {
        // The page is offered only in a field scene, and it opens only once the player confirms
        // the box.
        if (!SceneManager.instance.IsFieldScene())
        {
            Notify(TextEnum.MESSAGE_UI_ActionSlotButton_02);
        }
        else if (UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40))
        {
            UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_UI_ActionSlotButton_03).OnOK =
                static () => UIManager.instance.PageController.Open<UIPage_SpecializeSkill>();
        }
    }

    private void OfferWeaponSkill()
    {
        // The order matters: choosing a skill comes before the inventory, which is the way out for
        // a weapon that has no skill to select. The selector also needs the owner to be a
        // UI_ActionSlotPad, since other pads have no ToggleEthosSkillSelector to call here.
        if (UI_ActionSlotPad.EthosWeapon is not { } weapon)
            Notify(TextEnum.FIELD_ATT_MSG_02);
        else if (weapon.CanSelectEthosSkill && m_Owner is UI_ActionSlotPad pad)
            pad.ToggleEthosSkillSelector();
        else if (SceneManager.instance.IsFieldScene() || SceneManager.instance.IsGuildHallScene())
            UIPage_Inventory.OpenAnd(window => window.itemPopup_Clicked(ItemGrowTypes.EthosWeaponEquip, weapon));
        else
            UI_Alarm_Message.Warn(TextEnum.ETHOS_TEXT_15);
    }
}
