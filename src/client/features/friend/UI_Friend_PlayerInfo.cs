/// <summary>What a visited character wears, and its stats.</summary>
public sealed class UI_Friend_PlayerInfo : PageScreen
{
    public UI_EquipmentPreview m_equipPreview;
    public UI_CharacterViewTab m_NamePlate;
    public UI_AwakenSoulEquipmentPreview m_SoulItemPreview;

    /// <summary>
    /// Closing the soul items leads back to the equipment of the same character. CharData has been
    /// filled by then, since OnClickSoulItems hands over the character when it opens that preview.
    /// </summary>
    public override void OnAwake() => m_SoulItemPreview.OnClose.Add(() => UpdateView(m_SoulItemPreview.CharData!));

    /// <summary>
    /// Must run before OnClickSoulItems, which takes the character from the equipment preview. Only
    /// one of the two previews is active at a time.
    /// </summary>
    public void UpdateView(CharacterObjectData character)
    {
        (m_equipPreview.Owner.Active, m_SoulItemPreview.Owner.Active) = (true, false);
        m_NamePlate.UpdateViewEnemy(character);
        m_equipPreview.SetCharacterObjectData(character);
        m_equipPreview.UpdateView();
        m_equipPreview.ShowDetail();
    }

    public void OnClickSoulItems()
    {
        (m_equipPreview.Owner.Active, m_SoulItemPreview.Owner.Active) = (false, true);
        m_equipPreview.ShowDetail();
        m_SoulItemPreview.UpdateView(m_equipPreview.CharacterObjectData);
    }

    /// <summary>
    /// Item popups are hidden along with the screen, so none is left standing over whatever comes
    /// next.
    /// </summary>
    protected override void WhenDisabled() => UI_ItemInfoPopupBoth.HideAll();
}
