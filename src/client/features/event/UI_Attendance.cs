/*
 * Draws the attendance board of the month and lets the player take today's reward. UI_Attendance
 * redraws whenever DailyRewardInfo changes, and hands each table row to the icon of its day. A
 * click on today's icon sends the request; OnTaken then shows the effect and a notice, but only
 * once a redraw has removed today's mark.
 */
using Engine;

/// <summary>The monthly attendance board.</summary>
[PlainTemplate(false)]
public sealed class UI_Attendance : UIBase
{
    public UI_AttendanceRewardIcon[] m_rewardIcons = [];
    public Label m_normalText, m_SubText;

    protected override void WhenEnabled() => WhileShown.Bind(UserDataStorage.DailyRewardInfo, (_, _) => UpdateView());

    private void UpdateView()
    {
        // DailyRewardInfo is only the signal to redraw; the days themselves come from the account,
        // which must be up to date by then.
        var month = UserDataStorage.AccountInfo.Value.m_attandenceMonthInfo;
        m_SubText.Text = TextEnum.UI_ATTENDANCE_DESC.Text();
        m_normalText.Text = (month.m_attendanceType switch
        {
            E_ATTENDANCE_MONTH_TYPE.NEW => TextEnum.UI_ATTENDANCE_TITLE_NEWBIE,
            E_ATTENDANCE_MONTH_TYPE.RETURN => TextEnum.UI_ATTENDANCE_TITLE_COMEBACK,
            _ => TextEnum.UI_ATTENDANCE_TITLE,
        }).Text();

        foreach (var row in AttendanceMonthDataTable.instance.GetItems(month.m_startDate, month.m_attendanceType))
        {
            var day = row.AttendanceCount;
            // Days count from 1 and icons from 0, and a day without an icon is skipped. With an
            // attendanceCount of 5, days 1 to 5 are checked and day 6 is today's, provided that
            // m_isFirstViewAttandence is set.
            if (m_rewardIcons.ElementAtOrDefault(day - 1) is var icon && icon.Exists())
                icon.UpdateView(row.RewardInfo, day, isChecked: day <= month.attendanceCount, isToday: day == month.attendanceCount + 1 && month.m_isFirstViewAttandence);
        }
    }
}

/// <summary>A day of the board. A click on today's takes it.</summary>
public sealed class UI_AttendanceRewardIcon : UI_RewardIcon
{
    /// <summary>The mark appears before the notice lies over it.</summary>
    private const float NoticeDelay = 0.3f;

    /// <summary>
    /// Unset until UpdateView, which must run before CreateItem is used.
    /// </summary>
    private Brask.DataTypes.RewardInformation m_reward = null!;

    public Label m_attendanceCount;
    public SceneObject m_checkTag, m_todayTag, m_tagGetEffect;

    public void UpdateView(Brask.DataTypes.RewardInformation reward, int attendanceCount, bool isChecked, bool isToday)
    {
        m_reward = reward;
        var item = CreateItem();
        item?.HidingSlotBG = true;
        UpdateView(item, createImmediate: true);
        m_attendanceCount.Text = attendanceCount.ToString(System.Globalization.CultureInfo.InvariantCulture);
        (m_checkTag.Active, m_todayTag.Active) = (isChecked, isToday);
    }

    public void SetActiveGetTag() => (m_tagGetEffect.Active, m_checkTag.Active, m_todayTag.Active) = (true, true, false);

    public void OnClickDay() => itemSlotHolder_Click(m_ItemSlotHolder.ItemData);

    protected override void itemSlotHolder_Click(ItemClient? item)
    {
        // The visible mark is also the state: only the icon that shows it sends a request, the
        // others just do what the base class does on a click.
        if (!m_todayTag.Active)
        {
            base.itemSlotHolder_Click(item);
            return;
        }

        LatePresses.TakeAsOne();
        // Set before sending, so the answer finds this icon's handler. A later click on a marked
        // icon replaces it.
        PacketFlow.OnAttendanceMonthTaken = OnTaken;
        PacketFlow.Send_CS_AttendanceMonthCheck();
    }

    protected override void OnDisableEvent()
    {
        base.OnDisableEvent();
        m_tagGetEffect.Active = false;
    }

    private RewardItem? CreateItem() => RewardItem.CreateRewardItem(m_reward, CharacterManager.instance.SelectedCharacterIndex.Value);

    /// <summary>Today's mark stays if the day was refused, or if the request was lost and the board is only told anew.</summary>
    private void OnTaken()
    {
        // The answer may come when the icon is gone or hidden, so that is checked first. The mark
        // must already be off, which is how a day that was really taken is recognised.
        if (!this.Exists() || !IsLive || m_todayTag.Active || CreateItem() is not { } item)
            return;

        SetActiveGetTag();
        After(NoticeDelay, () => UI_BMessageBox_Item.Show(item, TextEnum.UI_ATTENDANCEREWARDICON_EARN.Text()));
    }
}
