/*
 * Sets the character's power and defence beside those a quest group asks for, and reports the
 * player's choice through a callback. Every button ends in Choose, which tells the caller, drops
 * the callback and closes the popup. Three of the buttons open a page after that, so the caller
 * hears of the choice before the page appears.
 */
using Engine;

/// <summary>Warns that the character is weaker than a quest recommends, and offers ways to get stronger.</summary>
public sealed class UI_WarningStatsPopup : UIPopup
{
    public enum UIWarningButtonType
    {
        EquipUI = 0,
        SkillUI = 1,
        ShopUI = 2,
        PlayQuest = 3,
    }

    public Label m_requiredPower, m_requiredDefence, m_playerPower, m_playerDefence;

    private QuestGroupData? m_questGroupData;
    private Action<UIWarningButtonType, int>? OnSelectBtn;

    private static UIPageController Pages => UIManager.instance.PageController;

    /// <param name="onSelectBtn">Told once of the choice, with the group's index; not when the popup is only closed.</param>
    public void SetQuestGroupData(QuestGroupData questGroupData, Action<UIWarningButtonType, int>? onSelectBtn)
    {
        (m_questGroupData, OnSelectBtn) = (questGroupData, onSelectBtn);
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (m_questGroupData is not { } group || CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;

        // The upper bounds are what is shown as required; the lower ones do not appear in these
        // two labels.
        m_requiredPower.Text = StringUtil.StringThousandsSeperate(group.RequiredPowerMax);
        m_requiredDefence.Text = StringUtil.StringThousandsSeperate(group.RequiredDefenceMax);
        QuestLooks.ShowOwnStats(m_playerPower, m_playerDefence, character, group);
    }

    public void OnClickGotoEquipUI()
    {
        Choose(UIWarningButtonType.EquipUI);
        Pages.Open<UIPage_Inventory>();
    }

    public void OnClickGotoSkillUI()
    {
        // Asked before Choose, so that a refusal leaves the popup open and the callback still
        // waiting.
        if (!UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40))
            return;

        Choose(UIWarningButtonType.SkillUI);
        Pages.Open<UIPage_Skill>();
    }

    public void OnClickGotoShopUI()
    {
        Choose(UIWarningButtonType.ShopUI);
        // The popup is closed by now, whether or not the shop page opens.
        Pages.TryOpen<UIPage_Shop>(out _);
    }

    public void OnClickPlayQuest() => Choose(UIWarningButtonType.PlayQuest);

    private void Choose(UIWarningButtonType choice)
    {
        // Without a callback the argument is not evaluated either, so the group is read only after
        // SetQuestGroupData has set the two together.
        OnSelectBtn?.Invoke(choice, m_questGroupData!.QuestGroupIndex);
        // Dropped so that a second tap on the popup tells the caller nothing more.
        OnSelectBtn = null;
        Close();
    }
}
