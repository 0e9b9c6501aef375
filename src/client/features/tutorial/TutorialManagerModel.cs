public sealed class TutorialManagerModel
{
    /// <summary>Those that the character has still to do, as the server says. Only they start by themselves.</summary>
    public List<int> RemainTutorialIndices { get; } = [];

    /// <summary>Those that run. A second one may begin during the last event of the first.</summary>
    public Dictionary<int, TutorialEventArgs> DoingIndices { get; } = [];
}

public sealed class TutorialStartedEventArgs : EventArgs
{
    public int Index { get; init; }
}

public sealed class TutorialPalyerLevelEventArgs : EventArgs
{
    public int Level { get; init; }

    /// <summary>No tutorial runs for this level, so there is nothing to wait for.</summary>
    public bool Cancel { get; set; }
}

/// <summary>A tutorial that the server is asked to begin or to strike off.</summary>
public sealed class TutorialRequest(int tutorialIndex)
{
    public int TutorialIndex => tutorialIndex;
    public bool DeclinesReward { get; init; }
    public bool IsOver { get; set; }

    /// <summary>Null until the server has agreed.</summary>
    public SC_TutorialComplete? ServerResponse { get; private set; }

    /// <summary>Books the reward at once: other messages with newer balances may follow in the same frame.</summary>
    public Action<SC_TutorialComplete>? Book { get; init; }

    public void Finish(SC_TutorialComplete? response)
    {
        (IsOver, ServerResponse) = (true, response);
        if (response is not null)
            Book?.Invoke(response);
    }
}
