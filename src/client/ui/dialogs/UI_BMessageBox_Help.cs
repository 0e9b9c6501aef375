/*
 * Shows a title and an explanation, with an optional icon and reward button. The longer Show
 * builds on the shorter one, then sets the button and the icon. The chosen ButtonType is kept,
 * because the click handler needs it later to open the right reward window.
 */
using Engine;

/// <summary>Explains a content. Some have a button to a reward of their own.</summary>
public sealed class UI_BMessageBox_Help : UIPopup
{
    public enum ButtonType
    {
        None = 0,
        PartyRaidReward = 1,
        EventPartyRaidReward = 2,
    }

    private ButtonType button;

    public Label m_uiTextTitle;
    public Label m_uiTextContents;
    [Optional] public Image? m_uiImageIcon;
    [Optional] public SceneObject? m_RaidSupportReward;

    /// <param name="useSign">With room for an icon.</param>
    public static UI_BMessageBox_Help Show(string title, string message, Align alignment, bool useSign)
    {
        // Callers get null when there is no UIManager, which the longer Show checks before it
        // touches the box.
        if (!UIManager.instance.Exists())
            return null!;

        // Two layouts share this class, which is why the parts that one may lack are optional and
        // tested before use.
        var box = UIManager.instance.New<UI_BMessageBox_Help>(useSign ? "UI_BMessageBox_Help" : "UI_BMessageBox_Help_S");
        (box.m_uiTextTitle.Text, box.m_uiTextContents.Text, box.m_uiTextContents.Align) = (title, message, alignment);
        return box;
    }

    public static UI_BMessageBox_Help Show(string title, string message, string iconName, Align alignment, bool useSign, ButtonType buttonType)
    {
        var box = Show(title, message, alignment, useSign);
        if (!box.Exists())
            return box;

        box.SetButtonType(buttonType);
        if (box.m_uiImageIcon.Exists())
            box.m_uiImageIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(iconName);
        return box;
    }

    public void SetButtonType(ButtonType buttonType)
    {
        // Stored even if this layout has no reward button; None hides the button where there is
        // one.
        button = buttonType;
        if (m_RaidSupportReward.Exists())
            m_RaidSupportReward.Active = buttonType != ButtonType.None;
    }

    public void OnClickRaidSupportReward()
    {
        // True only for the event raid; PartyRaidReward passes false.
        UI_DungeonPartyRaidSupportReward.DungeonPartyRaidSupportRewardUiOpen(button == ButtonType.EventPartyRaidReward);
        Close();
    }
}
