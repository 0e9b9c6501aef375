using WaitReasons = TutorialData.TutorialWaitReasons;

/// <summary>One run of a tutorial. Every event of its script gets it.</summary>
public sealed partial class TutorialEventArgs(int tutorialIndex) : EventArgs
{
    public int TutorialIndex => tutorialIndex;

    /// <summary>Set by an event to end the tutorial.</summary>
    public bool Cancel { get; set; }

    /// <summary>Another tutorial may begin.</summary>
    public bool IsAtLastEvent { get; set; }

    public WaitReasons WaitReason { get; set; }

    /// <summary>Otherwise clicks and keys do nothing.</summary>
    public bool IsPlayersTurn { get; set; }
}
