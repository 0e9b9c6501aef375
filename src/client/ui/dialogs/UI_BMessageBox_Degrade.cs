/*
 * Shows a change of arena league as two icons with names, the old league and the new. Show picks
 * the title from the arena type and the direction of the change, then Fill writes each side.
 */
using Engine;

/// <summary>The player has risen to another league, or has fallen.</summary>
public sealed class UI_BMessageBox_Degrade : UIPopup, INotice
{
    public Label m_uiTextTitle;
    public Image m_SourceTierImage;
    public Label m_SourceTierText;
    public Image m_DestTierImage;
    public Label m_DestTierText;

    public static UI_BMessageBox_Degrade? Show(E_ARENA_TYPE type, ArenaLeagueData? previous, ArenaLeagueData? next)
    {
        // Both leagues are needed for the comparison and the icons, so without either no box is
        // made and the caller gets null.
        if (!UIManager.instance.Exists() || previous is null || next is null)
            return null;

        var box = UIManager.instance.New<UI_BMessageBox_Degrade>();
        // Only the sign counts: from Index 3 to 5 is positive and takes a _60 text, from 5 to 3 a
        // _59 text. Equal indexes or another arena type leave the title empty.
        box.m_uiTextTitle.Text = (type, next.Index.CompareTo(previous.Index)) switch
        {
            (E_ARENA_TYPE.COLOSSEUM, > 0) => TextEnum.COLOSEUM_MSG_60.Text(),
            (E_ARENA_TYPE.COLOSSEUM, < 0) => TextEnum.COLOSEUM_MSG_59.Text(),
            (E_ARENA_TYPE.PVP, > 0) => TextEnum.ARENA_PVP_MSG_60.Text(),
            (E_ARENA_TYPE.PVP, < 0) => TextEnum.ARENA_PVP_MSG_59.Text(),
            _ => "",
        };
        Fill(box.m_SourceTierImage, box.m_SourceTierText, previous);
        Fill(box.m_DestTierImage, box.m_DestTierText, next);
        return box;
    }

    private static void Fill(Image icon, Label name, ArenaLeagueData league)
    {
        icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(league.IconBigFor(SceneDataTable.SelectedRealm));
        name.Text = league.LeagueName;
    }
}
