/// <summary>A table row that holds what somebody says.</summary>
public interface ISpeechRow
{
    void ConvertToSpeechCaseSet(EventSpeechCaseSet set);
}

/// <summary>All that one speaker may say.</summary>
public sealed class EventSpeechCaseSet
{
    private List<EventSpeechCase> _caseList = [];

    /// <summary>False when there is nothing to say.</summary>
    public bool Create(ISpeechRow? row)
    {
        if (row is null)
            return false;

        row.ConvertToSpeechCaseSet(this);
        SortByPriority();
        return _caseList.Count > 0;
    }

    public void AddCase(EventSpeechCase speechCase) => _caseList.Add(speechCase);

    public void Clear() => _caseList.Clear();

    public void SortByPriority() => _caseList = [.. _caseList.OrderByDescending(static speechCase => speechCase.Priority)];

    /// <summary>The first case that applies and wins its roll speaks.</summary>
    public string GetSpeechMessage(LivingObject actor)
    {
        foreach (var speechCase in _caseList)
        {
            if (speechCase.GetSpeechMessage(actor) is { Length: > 0 } line)
                return line;
        }
        return EventSpeechCase.NO_MESSAGE;
    }

    /// <summary>Appends the cases that apply, and shares a hundred per cent among them.</summary>
    public void GetAvaliableSpeechCases(LivingObject actor, List<EventSpeechCase> avaliableSpeechCases)
    {
        var applying = _caseList.FindAll(speechCase => speechCase.IsSpeechAvaliable(actor));
        var total = applying.Sum(static speechCase => speechCase.Probability);
        applying.ForEach(speechCase => speechCase.CalcRelativeProbability(total));
        avaliableSpeechCases.AddRange(applying);
    }

    /// <summary>For a set of cases that are known to apply.</summary>
    public string GetSpeechMessageInEntry(LivingObject actor) =>
        _caseList.Find(static speechCase => speechCase.RollRandomInEntry())?.GetMessageByRandom() ?? EventSpeechCase.NO_MESSAGE;
}
