/// <summary>The special attendance events of the player, and what he gets for his time away.</summary>
public sealed class DailyRewardManager : Singleton<DailyRewardManager>
{
    /// <param name="time">The last day that was taken.</param>
    private readonly record struct AttendanceSpecialInfo(int count, DateTime time);

    /// <summary>
    /// Keyed by event index. An event without an entry reads as count 0 and the default date, so it
    /// counts as not begun.
    /// </summary>
    private readonly Dictionary<int, AttendanceSpecialInfo> m_AttendanceSpecialInfos = [];
    /// <summary>
    /// Filled only by CreateRewardItems, which has to run after the index is set and before the
    /// rewards are read.
    /// </summary>
    private List<RewardItem> m_dispatchRewards = [];
    private int m_DispatchRewardIndex;

    /// <summary>A day of that event was taken.</summary>
    public XAction<uint> OnGetRewardAttendanceSpecial { get; } = new();
    public XAction OnDispatchRewardReceived { get; } = new();

    public bool HasDispatchReward => m_DispatchRewardIndex != 0;
    public bool IsDispatchRewardReceived { get; private set; }

    /// <summary>The minutes away that were paid.</summary>
    public int DispatchRewardTime { get; private set; }

    /// <summary>
    /// A last update of 0 means no day was taken; it becomes the default date, which cannot equal
    /// today, instead of being converted.
    /// </summary>
    public void SetAttendanceSpecialInfo(AttendanceSpecial info) => m_AttendanceSpecialInfos[(int)info.eventIndex] =
        new(info.attendanceCount, info.lastUpdateDate == 0 ? default : UtilCode.ConvertYYYYMMDDToDateTime((int)info.lastUpdateDate));

    /// <summary>
    /// Listeners are not told; the flags in DailyRewardInformation stay as they are until
    /// NotifyChange runs.
    /// </summary>
    public void ClearAttendanceSpecialInfo() => m_AttendanceSpecialInfos.Clear();

    public int GetAttendanceSpecialCount(int index) => m_AttendanceSpecialInfos.GetValueOrDefault(index).count;

    public bool IsUpdateDateIsToday(int index) => m_AttendanceSpecialInfos.GetValueOrDefault(index).time == InGameEventInformation.Now.Date;

    /// <summary>
    /// A new index always counts as not yet received. Both values are set before NotifyChange,
    /// because Update reads them.
    /// </summary>
    public void SetDispatchRewardIndex(int index)
    {
        (m_DispatchRewardIndex, IsDispatchRewardReceived) = (index, false);
        NotifyChange();
    }

    /// <summary>
    /// An index without a row, such as 0 for no reward, leaves an empty list.
    /// </summary>
    public void CreateRewardItems() => m_dispatchRewards = DispatchDataTable.instance.Get(m_DispatchRewardIndex) is { } row
        ? RewardItem.CreateRewardItems(row.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true, sorting: true)
        : [];

    public int GetDispatchRewardCount() => m_dispatchRewards.Count;

    public RewardItem? GetDispatchReward(int index) => m_dispatchRewards.ElementAtOrDefault(index);

    public void Send_CS_DispatchRewardReceive() => PacketFlow.Send_CS_DispatchRewardReceive(m_DispatchRewardIndex);

    public void OnSC_DispatchRewardReceive(SC_DispatchRewardReceive packet)
    {
        // An answer about another reward than the current one is dropped, so it cannot mark this
        // one as received.
        if (packet.dispatchRewardIndex != m_DispatchRewardIndex)
            return;

        (DispatchRewardTime, IsDispatchRewardReceived) = (packet.dispatchRewardMinute, true);
        OnDispatchRewardReceived.DoEach();
        NotifyChange();
    }

    public void OnSC_AttendanceSpecialCheck(SC_AttendanceSpecialCheck packet)
    {
        // Stored before the listeners are called, so that they and Update see the new count and
        // date.
        SetAttendanceSpecialInfo(packet.attendance);
        OnGetRewardAttendanceSpecial.DoEach(packet.attendance.eventIndex);
        NotifyChange();
    }

    public static void NotifyChange()
    {
        // Update recomputes the flags but tells nobody, so the notification must follow it.
        UserDataStorage.DailyRewardInfo.Value.Update();
        UserDataStorage.DailyRewardInfo.NotifyValueChange(ParameterType.None);
    }
}
