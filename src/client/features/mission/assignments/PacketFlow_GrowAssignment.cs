/// <summary>The server's reports on the chapters of the growth assignment, and the claim of a chapter's reward.</summary>
public static class PacketFlow_GrowAssignment
{
    public static XAction RxChapterChanged { get; } = new();
    public static XAction RxChapterCompleted { get; } = new();

    public static void CS_GrowAssignmentChapterComplete() => NetworkManager.instance.SendToGameServer(new CS_GrowAssignmentChapterComplete());

    public static void SC_GrowAssignmentStatus(SC_GrowAssignmentStatus notice)
    {
        // The index is stored before the listeners run, because they work out the chapter states
        // from the stored data.
        UserDataStorage.GrowAssignmentInfo.CurrentChapterIndex = notice.currentChapterIdx;
        RxChapterChanged.DoEach();
    }

    /// <summary>
    /// Records the completed chapter only. The current index stays as it is until a status notice
    /// replaces it.
    /// </summary>
    public static void SC_GrowAssignmentChapterComplete(SC_GrowAssignmentChapterComplete notice)
    {
        UserDataStorage.GrowAssignmentInfo.CompletedInfo.CompletedChapterIndex = notice.completedChapterIdx;
        RxChapterCompleted.DoEach();
    }

    /// <summary>Calls the listener whenever the state of a goal or of a chapter may have changed.</summary>
    public static void AddGrowthListener(this Subscriptions subscriptions, Action listener)
    {
        // Adding and removing have to name the same delegate, or the removal would not find it.
        subscriptions.Add(() => PacketFlow_Achieve.OnRxAchieveInit += listener, () => PacketFlow_Achieve.OnRxAchieveInit -= listener);
        subscriptions.Add(() => PacketFlow_Achieve.OnRxAchieveDone += listener, () => PacketFlow_Achieve.OnRxAchieveDone -= listener);
        // The result and the index are dropped here, so the listener runs whatever the result of
        // the claim is.
        subscriptions.AddClaimListener((_, _) => listener());
        subscriptions.Add(RxChapterChanged, () => listener());
        subscriptions.Add(RxChapterCompleted, () => listener());
    }

    /// <summary>
    /// The listener gets the result together with the achievement's index, so one that waits for a
    /// certain goal has to compare the index itself.
    /// </summary>
    public static void AddClaimListener(this Subscriptions subscriptions, Action<E_RESULT, int> listener) =>
        subscriptions.Add(() => PacketFlow_Achieve.OnRxAchieveComplete += listener, () => PacketFlow_Achieve.OnRxAchieveComplete -= listener);
}
