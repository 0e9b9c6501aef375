using Engine;

/// <summary>Begins a tutorial when something enters its volume for the first time. The server is not asked.</summary>
public sealed class TutorialAreaCollider : Component, ITriggerListener
{
    [Optional] public bool m_CanPlay = true;
    [Optional] public int m_TutorialIndex = -1;

    public void WhenEntered(Collider other)
    {
        if (!m_CanPlay)
            return;

        m_CanPlay = false;
        TutorialManager.instance.OnIntroTutorialTriggered.DoEach(m_TutorialIndex, true);
    }
}
