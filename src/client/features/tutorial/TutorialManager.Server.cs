using System.Collections;
using Engine;
using WaitReasons = TutorialData.TutorialWaitReasons;

// The server agrees to each tutorial once, and strikes off those that have become needless.
public sealed partial class TutorialManager
{
    private readonly List<TutorialRequest> m_requests = [];

    /// <summary>Asked to be struck off while they ran. A wait for closing screens ends them.</summary>
    private readonly List<int> m_RemoveIndicesAtDoing = [];

    /// <summary>Strikes off what a row of <see cref="TutorialData.FilterTypes.RemoveTutorials"/> lists, and the row itself.</summary>
    public void DoRemove(int tutorialIndex) => StartRoutine(CoRemoveTutorials(Table.GetTutorialItemFromPool(tutorialIndex)));

    public void ClearDoing()
    {
        m_missed.Clear();
        foreach (var index in Model.DoingIndices.Keys.ToArray())
            DoRemove(index);
    }

    private IEnumerator CoRemoveTutorials(TutorialData row)
    {
        int[] listed = row.FilterType == TutorialData.FilterTypes.RemoveTutorials ? [.. row.FilterValues.SelectMany(static list => list ?? [])] : [];
        foreach (var index in listed.Append(row.Index).Where(static index => index > 0))
        {
            if (Model.DoingIndices.ContainsKey(index))
            {
                if (!m_RemoveIndicesAtDoing.Contains(index))
                    m_RemoveIndicesAtDoing.Add(index);
            }
            else if (Model.RemainTutorialIndices.Contains(index))
            {
                var request = new TutorialRequest(index) { DeclinesReward = true };
                yield return CoSend(request, static () => false);
                if (request.ServerResponse is null)
                    yield break;
            }
        }
    }

    private IEnumerator CoAskServer(TutorialEventArgs run)
    {
        // While a map loads the answer would come too late.
        yield return CoWait(run, WaitReasons.ServerResponse, static () => ClientLoading.isHostLoadComplete);
        var request = new TutorialRequest(run.TutorialIndex) { Book = response => Keep(run, response) };
        run.WaitReason = WaitReasons.ServerResponse;
        yield return CoSend(request, () => IsOver(run));
        run.WaitReason = WaitReasons.None;
        run.Cancel |= request.ServerResponse is null;
    }

    /// <summary>The balances in the response include what other tutorials still keep.</summary>
    private void Keep(TutorialEventArgs run, SC_TutorialComplete response)
    {
        foreach (var other in Model.DoingIndices.Values)
            other.HandOutRest();
        run.Keep(response);
    }

    /// <summary>One request goes out at a time.</summary>
    private IEnumerator CoSend(TutorialRequest request, Func<bool> isGivenUp)
    {
        while (PacketLock<CS_TutorialStart>.IsLock || !ClientLoading.isHostLoadComplete)
        {
            if (isGivenUp())
                yield break;
            yield return null;
        }

        // A late answer to an earlier request releases the lock, and with it the lock's own time limit.
        var deadline = Clock.Time + PacketLock<CS_TutorialStart>.WAIT_SECONDS + 1;
        m_requests.Add(request);
        PacketFlow.CS_TutorialStart(request.TutorialIndex, request.DeclinesReward);
        while (!request.IsOver && Clock.Time < deadline && !isGivenUp())
            yield return null;
        m_requests.Remove(request);
    }

    private void OnResponse(SC_TutorialComplete response)
    {
        var isAgreed = response.ifFailThenTheReason == E_RESULT.SUCCESSED;
        if (isAgreed)
            Model.RemainTutorialIndices.Remove(response.tutorialIndex);

        if (m_requests.Find(request => request.TutorialIndex == response.tutorialIndex) is { } request)
        {
            request.Finish(isAgreed ? response : null);
        }
        else if (isAgreed)
        {
            // Nobody waits for it any more, but the rewards are given.
            PacketFlow.UpdateRewardInvenResult(response.resultReward);
            PacketFlow.UpdateRewardInvenResult(response.resultBackground);
        }
    }

    private void OnNoResponse() => m_requests.ForEach(static request => request.IsOver = true);
}
