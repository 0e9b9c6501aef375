/*
 * Every frame the row copies its character's area name into a label and moves the mark handed in
 * by SetMark to the character's place on the map. The mark is shown and hidden together with the
 * row.
 */
using Engine;

/// <summary>A player's name and area, with a mark on the field map that follows him.</summary>
public sealed class UI_FieldMap_UserListItem : BComponent
{
    private Image? m_markImage;
    private CharacterObject? m_character;
    private int m_areaID = -1;

    public Label m_userID;
    public Label m_userArea;

    public void SetMark(Image image) => m_markImage = image;

    public void SetCharacter(CharacterObject character)
    {
        (m_character, m_areaID) = (character, -1);
        m_userID.Text = character.CharacterData.CharacterNick;
        EachFrame();
    }

    protected override void WhenEnabled() => EnableMark(true);

    protected override void WhenDisabled() => EnableMark(false);

    protected override void EachFrame()
    {
        if (!m_character.Exists())
            return;

        // The area is looked up only when its id differs from the last one, not in every frame.
        if (m_areaID != m_character.AreaID && AreaManager.instance.GetArea(m_character.AreaID) is var area && area.Exists())
            m_userArea.Text = area.AreaData.AreaName;
        m_areaID = m_character.AreaID;
        if (m_markImage.Exists())
            m_markImage.Box.Place = UI_FieldMap_Popup.ToMap(m_character.Owner.Position);
    }

    private void EnableMark(bool enabled)
    {
        if (m_markImage.Exists())
            m_markImage.Enabled = enabled;
    }
}
