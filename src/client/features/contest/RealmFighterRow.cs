using Engine;

/// <summary>A fighter in a result: the row has his realm's colours, the player's own one a frame, and the first three places shine.</summary>
public abstract class RealmFighterRow : ScrollViewSlot
{
    private const int TopRanks = 3;

    public RealmColorImage m_RealmColorImage = new(), m_RealmLineColorImage = new(), m_IsMeImage1 = new(), m_IsMeImage2 = new();
    public SceneObject m_Top3RankImage;
    public Label m_RankText, m_NameText;
    public Image m_JobIconImage;

    /// <param name="rank">0 for none.</param>
    protected void ShowFighter(int rank, int characterIndex, string name)
    {
        m_Top3RankImage.Active = rank is >= 1 and <= TopRanks;
        m_RankText.Text = $"{rank}";
        m_JobIconImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(characterIndex);
        m_NameText.Text = name;
    }

    protected void ShowRealm(E_REALM realm, bool isMe)
    {
        foreach (var image in new[] { m_RealmColorImage, m_RealmLineColorImage, m_IsMeImage1, m_IsMeImage2 })
            image.SetRealm(realm, useImageAlpha: false);
        m_IsMeImage1.enabled = m_IsMeImage2.enabled = isMe;
    }
}
