public sealed partial class PlayerController
{
    private void ClearAutoQuestInfos() { }

    /// <summary>
    /// Answers true without reading any state, as held quest play does.
    /// </summary>
    private bool UpdateQuestAutoNavigation() => true;
}
