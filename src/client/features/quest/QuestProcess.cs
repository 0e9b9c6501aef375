/// <summary>A quest that the player follows: its step and how far it is done.</summary>
public partial class QuestProcess;

public class QuestCompletedEventArgs : EventArgs
{
    /// <summary>A listener sets it to show a tutorial first.</summary>
    public bool WaitTutorial { get; set; }
}

/// <summary>How far the player has come with a <see cref="QuestGroupData"/>.</summary>
public partial class QuestGroup;
