using System.Collections;

/// <summary>The page of a feature that is not built yet: it says so and goes back.</summary>
public abstract class UIPage_NotReady : UIPageBase
{
    protected override void OnOpenEnd()
    {
        ContentLimitManager.ShowNotReady();
        UIManager.instance.StartRoutine(Leave());
    }

    private IEnumerator Leave()
    {
        yield return null;
        if (m_parent.CurrentPage == this)
            m_parent.BackTo();
    }
}
