/// <summary>What a visited character wears, and its stats.</summary>
public sealed class UI_Friend_PlayerInfo : UIPopup
{
    public UI_EquipmentPreview m_equipPreview;
    public UI_CharacterViewTab m_NamePlate;

    public void UpdateView(CharacterObjectData character)
    {
        m_NamePlate.UpdateViewEnemy(character);
        m_equipPreview.SetCharacterObjectData(character);
        m_equipPreview.UpdateView();
        m_equipPreview.ShowDetail();
    }

    public override bool OnDownBackButton()
    {
        UIManager.instance.uiGameSystemTopBar.OnClickPrevButton();
        return true;
    }

    protected override void WhenDisabled() => UI_ItemInfoPopupBoth.HideAll();
}
