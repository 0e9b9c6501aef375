public abstract partial class SkillPreviewController : BController
{
    /// <summary>
    /// The base class does its frame work first, so UpdateState runs after it.
    /// </summary>
    protected override void EachFrame()
    {
        base.EachFrame();
        UpdateState();
    }
}
