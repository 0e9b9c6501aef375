using Engine;

/// <summary>A league: its icon, its name and how far up in it a level is.</summary>
public sealed class UI_LeagueBadge : BComponent
{
    public Image m_TierImage;
    [Optional] public Label m_TierName;

    /// <summary>A frame for each level of the league, and the mark that fills it.</summary>
    [Optional] public SceneObject[] m_TierLevelSlot = [];
    [Optional] public SceneObject[] m_TierLevelValue = [];

    /// <param name="levelMax">How many levels the league shows.</param>
    public void Show(ArenaLeagueData? league, int levelMax, E_REALM realm)
    {
        Owner.Active = league is not null;
        if (league is null)
            return;

        m_TierImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(league.IconBigFor(realm));
        if (m_TierName.Exists())
            m_TierName.Text = league.LeagueName;
        for (var i = 0; i < m_TierLevelSlot.Length; i++)
        {
            m_TierLevelSlot[i].Active = i < levelMax;
            m_TierLevelValue[i].Active = i < league.LeagueVisualLevel;
        }
    }
}
