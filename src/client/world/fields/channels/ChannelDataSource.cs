/*
 * Holds the channel page that the list window shows. SetPacketData turns the hosts of a reply into
 * rows and replaces the former page as a whole, so the lookups see the present page only. A row
 * works out its state at each reading from the present scene and realm; without a scene the
 * capacity is 0, and the row counts as full.
 */
using Brask.UI;

/// <summary>One channel of the list.</summary>
public sealed class ChannelInfoData(HostChannelInfo host)
{
    public int ServerIndex { get; } = host.serverIndex;
    public int ChannelIndex { get; } = (int)host.hostDisplayIndex;

    /// <summary>By <see cref="E_REALM"/>.</summary>
    public int[] PlayerCounts { get; } = System.Array.ConvertAll(host.playerCounts, int.CreateSaturating);

    /// <summary>State indexes.</summary>
    public int[] Buffs { get; } = host.buffs;

    /// <summary>For the player's realm.</summary>
    public ChannelStateType State => UserDataStorage.ChannelInfo.Value.GetChannelState(
        CapacityFor(SceneDataTable.SelectedRealm), PlayerCounts.ElementAtOrDefault((int)SceneDataTable.SelectedRealm));

    /// <summary>Of each channel of the current field.</summary>
    public static int CapacityFor(E_REALM realm) => SceneManager.instance.CurrentScene?.GetMaxPlayer(realm) ?? 0;
}

public sealed record ChannelInputSlotData(int ServerIndex)
{
    public int ServerNumber => ChannelInformation.ToServerNumber(ServerIndex);
}

/// <summary>The page of the channel list that came last.</summary>
public sealed class ChannelDataSource : IDataSource
{
    private readonly List<ChannelInfoData> m_Datas = [];

    public int CurrentPageIndex { get; private set; }
    public int TotalPageIndex { get; private set; }

    /// <summary>0 until a page with the player's channel has come.</summary>
    public int MyChannelPageIndex { get; private set; }

    public void SetPacketData(SC_FieldChannelList reply)
    {
        (CurrentPageIndex, TotalPageIndex) = ((int)reply.currPageNo, (int)reply.totalPageNo);
        m_Datas.Clear();
        m_Datas.AddRange(reply.hostChannels.Select(static host => new ChannelInfoData(host)));
        // Other pages leave the number alone, so it still tells the player's page while he looks
        // at another.
        if (m_Datas.Exists(static row => UserDataStorage.ChannelInfo.Value.CanChannelInfoUIMyChannel(row.ServerIndex, row.ChannelIndex)))
            MyChannelPageIndex = CurrentPageIndex;
    }

    public object? GetData(int index) => GetChannelData(index);

    public int GetTotalCount() => m_Datas.Count;

    /// <summary>
    /// Null for a position outside the page, such as 0 on an empty one; the window's default choice
    /// relies on that.
    /// </summary>
    public ChannelInfoData? GetChannelData(int index) => m_Datas.ElementAtOrDefault(index);

    public ChannelInfoData? GetChannelData(int serverIndex, int channelIndex) =>
        m_Datas.Find(row => row.ServerIndex == serverIndex && row.ChannelIndex == channelIndex);

    /// <summary>
    /// Only the servers of the present page, in its order. They are compared by the number that the
    /// player reads: indexes 101 and 201 are both 1, and the first of them stays.
    /// </summary>
    public List<ChannelInputSlotData> GetServerList() =>
        [.. m_Datas.Select(static row => new ChannelInputSlotData(row.ServerIndex)).DistinctBy(static server => server.ServerNumber)];
}
