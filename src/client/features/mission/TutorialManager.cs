/// <summary>Teaches the player.</summary>
public partial class TutorialManager : SingletonBehaviour<TutorialManager>
{
    public bool IsDoingTutorial { get; private set; }

    /// <summary>Ends the lesson at its next step.</summary>
    public bool ForceCancle { get; set; }
}
