namespace Engine;

/// <summary>Hears of colliders that enter and leave the triggers of its own object, and of the triggers that its own colliders enter and leave.</summary>
public interface ITriggerListener
{
    /// <param name="other">The very collider that was met, not the object above it.</param>
    void WhenEntered(Collider other);

    void WhenLeft(Collider other) { }
}

/// <summary>Hears when a solid collider of its own object begins to touch another solid one; one of the two objects has a <see cref="Body"/>.</summary>
public interface ITouchListener
{
    void WhenTouched(Collider other);
}

/// <summary>Two colliders that overlap; each of them keeps one.</summary>
internal readonly record struct Meeting(Collider Other, bool IsTrigger);

/// <summary>
/// Knows who overlaps whom and reports what changed, once for each fixed step. Only colliders that moved or changed are
/// looked at. Switching one off ends its meetings silently, so switching it on again reports them anew.
/// </summary>
internal sealed class Encounters(ExtentTree<Collider> tree)
{
    private readonly List<Collider> changed = [];
    private readonly List<Report> reports = [];
    private int searches;

    private enum Change
    {
        Left,
        Entered,
        Touched,
    }

    public void LookAgain(Collider collider)
    {
        if (collider.IsChanged)
            return;

        collider.IsChanged = true;
        changed.Add(collider);
    }

    public void Forget(Collider collider)
    {
        foreach (var meeting in collider.Meetings)
            Drop(meeting.Other.Meetings, collider);
        collider.Meetings.Clear();
    }

    /// <summary>It became a trigger or solid: who was in it leaves, and enters again when it turns back at once.</summary>
    public void ChangeKind(Collider collider)
    {
        foreach (var meeting in collider.Meetings)
        {
            if (meeting.IsTrigger)
                reports.Add(new(Change.Left, collider, meeting.Other));
        }
        Forget(collider);
        LookAgain(collider);
    }

    public void Step()
    {
        if (changed.Count == 0 && reports.Count == 0)
            return;

        changed.Sort(static (one, other) => one.Id.CompareTo(other.Id));
        foreach (var collider in changed)
        {
            collider.IsChanged = false;
            if (collider.World is null)
                continue;

            EndMeetings(collider);
            FindMeetings(collider);
        }
        changed.Clear();
        Tell();
    }

    private void EndMeetings(Collider collider)
    {
        searches++;
        collider.LastSearch = searches;
        for (var i = collider.Meetings.Count - 1; i >= 0; i--)
        {
            var (other, isTrigger) = collider.Meetings[i];
            if (collider.Meets(other))
            {
                other.LastSearch = searches;
                if (collider.MeetsAgain && isTrigger)
                    reports.Add(new(Change.Entered, collider, other));
                continue;
            }

            collider.Meetings.RemoveAt(i);
            Drop(other.Meetings, collider);
            if (isTrigger)
                reports.Add(new(Change.Left, collider, other));
        }
        collider.MeetsAgain = false;
    }

    private void FindMeetings(Collider collider)
    {
        var isMoving = HasBody(collider);
        foreach (var other in tree.Touching(collider.Extent))
        {
            if (other.LastSearch == searches || other.Owner == collider.Owner)
                continue;

            var isTrigger = collider.IsTrigger || other.IsTrigger;
            if (!isTrigger && !isMoving && !HasBody(other) || !collider.Meets(other) || other.Owner.IsGoing)
                continue;

            collider.Meetings.Add(new(other, isTrigger));
            other.Meetings.Add(new(collider, isTrigger));
            reports.Add(new(isTrigger ? Change.Entered : Change.Touched, collider, other));
        }
    }

    private void Tell()
    {
        reports.Sort(static (one, other) => one.CompareTo(other));
        // A listener may switch off what a later report is about; that one is not told any more.
        for (var i = 0; i < reports.Count; i++)
        {
            var report = reports[i];
            if (report.Holds)
                Tell(report.Change, report.First, report.Second);
            if (report.Holds)
                Tell(report.Change, report.Second, report.First);
        }
        reports.Clear();
    }

    private static void Tell(Change change, Collider collider, Collider other)
    {
        var components = collider.Owner.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            try
            {
                if (change == Change.Touched)
                    (component as ITouchListener)?.WhenTouched(other);
                else if (change == Change.Entered)
                    (component as ITriggerListener)?.WhenEntered(other);
                else
                    (component as ITriggerListener)?.WhenLeft(other);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
    }

    private static bool HasBody(Collider collider) => collider.Owner.Get<Body>().Exists();

    private static void Drop(List<Meeting> meetings, Collider collider)
    {
        for (var i = meetings.Count - 1; i >= 0; i--)
        {
            if (meetings[i].Other == collider)
            {
                meetings.RemoveAt(i);
                return;
            }
        }
    }

    private readonly struct Report : IComparable<Report>
    {
        private readonly int firstStay, secondStay;

        public Report(Change change, Collider one, Collider other)
        {
            Change = change;
            (First, Second) = one.Id < other.Id ? (one, other) : (other, one);
            firstStay = First.Stay;
            secondStay = Second.Stay;
        }

        public Change Change { get; }
        public Collider First { get; }
        public Collider Second { get; }

        /// <summary>Neither was switched off since.</summary>
        public bool Holds => First.World is not null && Second.World is not null && First.Stay == firstStay && Second.Stay == secondStay;

        public int CompareTo(Report other)
        {
            var order = ((int)Change).CompareTo((int)other.Change);
            if (order == 0)
                order = First.Id.CompareTo(other.First.Id);
            return order == 0 ? Second.Id.CompareTo(other.Second.Id) : order;
        }
    }
}
