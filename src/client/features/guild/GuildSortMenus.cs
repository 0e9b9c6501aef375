using Engine;

/// <summary>The sort orders of a list of the guild, over the list. Choosing the same one again turns the list over.</summary>
public abstract class UI_GuildSortMenu : UI_OpenedList
{
    /// <summary>By the value of the sort key.</summary>
    public Image[] m_sortOrderImage = [];

    protected static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    /// <summary>The list's present key, and whether it is turned over.</summary>
    protected abstract (int Key, bool IsDescending) Sorting { get; }

    public void OnUpdateGuildInfo(GuildInformation info, ParameterType parameter) => ShowArrows();

    protected void ShowArrows()
    {
        var (key, isDescending) = Sorting;
        for (var i = 0; i < m_sortOrderImage.Length; i++)
            m_sortOrderImage[i].Sprite = GuildManager.GetArrowImage(i == key && isDescending);
    }

    /// <summary>The notice makes the list draw itself anew. What others do in the guild brings the same notice, so it does not hide the menu.</summary>
    protected void Apply(Action sort)
    {
        sort();
        UserDataStorage.GuildInfo.NotifyValueChange(ParameterType.None);
        SetActiveObject(false);
    }

    protected override void WhenEnabled() => WhileShown.Listen(UserDataStorage.GuildInfo, OnUpdateGuildInfo);
}

public sealed class UI_ItemSortOptionButtons_Member : UI_GuildSortMenu
{
    protected override (int Key, bool IsDescending) Sorting => ((int)Guild.GuildMemberSortType, Guild.GuildMemberOrderType == E_GUILD_MEMBER_ORDER_TYPE.DESC);

    public void SetMemberSort() => ShowArrows();

    public void OnClick_SortBase() => Sort(E_GUILD_MEMBER_SORT_TYPE.BASE);

    public void OnClick_SortClass() => Sort(E_GUILD_MEMBER_SORT_TYPE.CLASS);

    public void OnClick_SortLevel() => Sort(E_GUILD_MEMBER_SORT_TYPE.LEVEL);

    public void OnClick_SortBattlePoint() => Sort(E_GUILD_MEMBER_SORT_TYPE.BATTLE_POINT);

    public void OnClick_SortWeelyPoint() => Sort(E_GUILD_MEMBER_SORT_TYPE.WEEKLY_POINT);

    public void OnClick_SortActivePoint() => Sort(E_GUILD_MEMBER_SORT_TYPE.ACTIVE_POINT);

    public void OnClick_SortTotalPoint() => Sort(E_GUILD_MEMBER_SORT_TYPE.TOTAL_POINT);

    public void OnClick_SortLoginTIme() => Sort(E_GUILD_MEMBER_SORT_TYPE.LOGIN_TIME);

    private void Sort(E_GUILD_MEMBER_SORT_TYPE key) => Apply(() => Guild.SortGuildMemberList(key, true));
}

public sealed class UI_ItemSortOptionButtons_Support : UI_GuildSortMenu
{
    protected override (int Key, bool IsDescending) Sorting => ((int)Guild.JoinReqUserSortType, Guild.JoinReqUserOrderType == E_GUILD_MEMBER_ORDER_TYPE.DESC);

    public void SetSupportSort() => ShowArrows();

    public void OnClick_SortJoinTime() => Sort(E_GUILD_JOIN_SORT_TYPE.JOIN_TIME);

    public void OnClick_SortClass() => Sort(E_GUILD_JOIN_SORT_TYPE.CLASS);

    public void OnClick_SortLevel() => Sort(E_GUILD_JOIN_SORT_TYPE.LEVEL);

    public void OnClick_SortBattlePoint() => Sort(E_GUILD_JOIN_SORT_TYPE.BATTLE_POINT);

    public void OnClick_SortLoginTIme() => Sort(E_GUILD_JOIN_SORT_TYPE.LOGIN_TIME);

    private void Sort(E_GUILD_JOIN_SORT_TYPE key) => Apply(() => Guild.SortJoinReqUserList(key, true));
}
