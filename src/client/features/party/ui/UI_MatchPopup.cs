using Engine;
using static PartyMatchingManager;

/// <summary>A popup whose header names the content that players are gathered for.</summary>
public abstract class UI_MatchPopup : UIPopup
{
    public Label m_MapName;
    public Image m_MapImage;
    public Label m_MemberMaxCount;

    protected static PartyMatchingManager Matching => PartyMatchingManager.instance;

    /// <summary>The two contents that let a player with a ticket go first.</summary>
    public static bool HasFreePass(PartyMatchTypes kind) => kind is PartyMatchTypes.BattleField or PartyMatchTypes.SiegeSkirmish;

    protected void ShowContent(int mapIndex, string memberCount)
    {
        if (SceneDataTable.instance.Get(mapIndex) is not { } scene)
            return;

        m_MapName.Text = scene.SceneName;
        m_MemberMaxCount.Text = memberCount;
        if (scene.WorldmapIconName.Length > 0)
            m_MapImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(scene.WorldmapIconName);
    }
}

/// <summary>A row with a user's class, level, name, attack and defence.</summary>
public abstract class UI_PartyUserRow : ScrollViewSlot
{
    public Image m_JobImage;
    public Label m_Level;
    public Label m_UserName;
    public Label m_Attack;
    public Label m_Defence;

    /// <param name="variant">What follows the emblem's name, for its other forms.</param>
    public static Sprite? GetEmblem(int characterIndex, string variant = "") =>
        CharacterDataTable.instance.GetItemFromPool(characterIndex) is { } row ? GameResourceManager.instance.GetSpriteFromPool(row.IconClassEmblem + variant) : null;

    /// <summary>Why he cannot be chosen; that he cannot be, if his state has no name.</summary>
    protected static string GetReason(PartyUser.UserInviteState state) =>
        PartyMatchingManager.GetUserInviteStateString(state) is { Length: > 0 } reason ? reason : TextEnum.Party_Button_Invite_Unable_09.Text();

    protected void ShowUser(PartyUser user, bool areStatsKnown)
    {
        m_JobImage.Sprite = GetEmblem(user.CharacterIndex);
        m_JobImage.ShowIf(user.CharacterIndex != 0);
        m_Level.Text = PartyTexts.LevelText(user.CharacterLevel);
        m_UserName.Text = user.CharacterNick;
        m_Attack.Text = areStatsKnown ? StringUtil.StringThousandsSeperate(user.Attack) : "-";
        m_Defence.Text = areStatsKnown ? StringUtil.StringThousandsSeperate(user.Defence) : "-";
    }
}
