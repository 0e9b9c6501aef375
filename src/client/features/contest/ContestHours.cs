using System.Globalization;
using Engine;

/// <summary>When a contest is open. Each contest that keeps hours derives a class of its own; the list in the battle menu finds it.</summary>
public abstract class ContestHours
{
    /// <summary>A contest that opens more often a day is listed with the openings that are left, and no more than these.</summary>
    private const int MaxHours = 6;

    private static readonly ContestHours[] All = [.. typeof(ContestHours).Assembly.GetTypes()
        .Where(static type => !type.IsAbstract && type.IsSubclassOf(typeof(ContestHours))).Select(static type => (ContestHours)Activator.CreateInstance(type)!)];

    public abstract string Name { get; }

    /// <summary>What the player must have come as far as.</summary>
    public abstract E_CONTENT_TYPE Content { get; }

    /// <summary>In order. They may go back and ahead as far as the tables do, or cover <see cref="Days"/>.</summary>
    public abstract IEnumerable<(DateTime Begin, DateTime End)> Openings { get; }

    /// <summary>That one is open now, and until when; and when the next one opens.</summary>
    protected virtual (TextEnum Until, TextEnum From) OpenTexts => (TextEnum.Contest_OpenUntil, TextEnum.Contest_OpensAt);

    /// <summary>The way to the one that is open now. Null where the battle menu leads there, or the player can't go.</summary>
    public virtual Action? Enter => null;

    /// <summary>From yesterday to the same day of next week, for hours that are kept by weekdays.</summary>
    protected static IEnumerable<DateTime> Days => Enumerable.Range(-1, 9).Select(static day => Now.Date.AddDays(day));

    protected static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: true, useCheatableTime: true);

    /// <summary>What is open comes first, then what opens next, at last what the player has not reached yet. Contests without an opening ahead are left out.</summary>
    public static List<ContestDay> Today()
    {
        var (now, limits) = (Now, UserDataStorage.ContentLimitInfo.Value);
        return
        [
            .. from contest in All
               let openings = contest.Openings.Where(opening => opening.End > now.Date).ToList()
               let next = openings.Find(opening => opening.End > now)
               where next != default
               let isLocked = limits.IsContentLock(contest.Content, 0, 0)
               let isOpen = !isLocked && next.Begin <= now
               orderby isLocked, next.Begin > now, next.Begin > now ? next.Begin : next.End
               select new ContestDay(
                   contest.Name, isOpen,
                   isLocked ? limits.GetLockText(contest.Content) : next.Begin <= now ? contest.OpenTexts.Until.Text(TimeOf(next.End, now)) : contest.OpenTexts.From.Text(TimeOf(next.Begin, now)),
                   Describe(openings.FindAll(opening => opening.Begin < now.Date.AddDays(1)), now), isOpen ? contest.Enter : null),
        ];
    }

    private static string Describe(List<(DateTime Begin, DateTime End)> openings, DateTime now)
    {
        var day = now.Date;
        var listed = openings.Count > MaxHours ? openings.Where(opening => opening.End > now).Take(MaxHours) : openings;
        var hours = string.Join("   ", listed.Select(opening => opening.Begin <= day && opening.End >= day.AddDays(1)
            ? TextEnum.Contest_AllDay.Text()
            : $"{(opening.Begin < day ? "00:00" : HourOf(opening.Begin))}–{(opening.End >= day.AddDays(1) ? "24:00" : HourOf(opening.End))}"));
        return hours == "" ? TextEnum.Contest_NotToday.Text() : hours;
    }

    private static string TimeOf(DateTime time, DateTime now) => time.Date == now.Date ? HourOf(time) : $"{UtilCode.GetDayOfWeekString(time.DayOfWeek)} {HourOf(time)}";

    private static string HourOf(DateTime time) => time.ToString("HH:mm", CultureInfo.InvariantCulture);
}

/// <summary>A contest as the list shows it.</summary>
/// <param name="State">Until when it is open, when it opens, or the level that the player needs.</param>
/// <param name="Hours">Of the day.</param>
/// <param name="Enter">The way there, if the list itself has one.</param>
public sealed record ContestDay(string Name, bool IsOpen, string State, string Hours, Action? Enter);

/// <summary>The day's contests: what is open, and when the others open.</summary>
public sealed class UI_ContestHours : UIPopup
{
    private const float Period = 10;

    private List<ContestDay> m_contests = [];

    public UI_ScrollViewTemplate m_scrollView;

    protected override void WhenEnabled() => Every(0, Period, UpdateView);

    protected override void WhenDisabled() => CancelTimers();

    private void UpdateView()
    {
        var contests = ContestHours.Today();
        if (contests.SequenceEqual(m_contests))
            return;
        m_scrollView.SetData(m_contests = contests);
    }
}

public sealed class UI_ContestHoursItem : ScrollViewSlot
{
    private Action? m_enter;

    public Label m_textName, m_textHours, m_textOpen, m_textLater, m_textEnter;
    public Button m_enterButton;

    public void OnClickEnter() => m_enter?.Invoke();

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not ContestDay contest)
            return;
        (m_textName.Text, m_textHours.Text, m_textEnter.Text, m_enter) = (contest.Name, contest.Hours, contest.State, contest.Enter);
        (m_textOpen.Text, m_textLater.Text) = contest.IsOpen ? (contest.State, "") : ("", contest.State);
        m_enterButton.Owner.Active = contest.Enter is not null;
        m_textOpen.Owner.Active = contest.Enter is null;
    }
}
