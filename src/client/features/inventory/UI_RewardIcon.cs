using Engine;

/// <summary>Shows a reward in a list.</summary>
[PlainTemplate(false)]
public partial class UI_RewardIcon : BComponent
{
    /// <param name="createImmediate">Shows it in this frame.</param>
    public void UpdateView(RewardItem? item, bool createImmediate) { }
}
