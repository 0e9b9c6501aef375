/*
 * Loads a template by its path and keeps one copy of it on the element. Enabling the component
 * loads the template and, for OnEnable, plays it at once; otherwise the copy waits for Play, or
 * for PlayWithDelay run as a coroutine. The first Play makes the copy, and later calls of Play and
 * Stop only switch it on and off.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>Puts one copy of another template onto its element, and shows or hides it.</summary>
[Addition]
public sealed class PrefabLoader : Component
{
    public enum PlayType
    {
        Manual = 0,

        /// <summary>Shows the copy whenever the element appears.</summary>
        OnEnable = 1,
    }

    private Box? m_Prefab;
    private Box? m_Instance;

    [Optional] public PlayType m_PlayType;
    public string m_PrefabPath = "";
    [Optional] public Vector3 m_offsetPosition;
    [Optional] public Vector3 m_offsetScale = Vector3.One;

    protected override void WhenEnabled()
    {
        Load();
        if (m_PlayType == PlayType.OnEnable)
            Play();
    }

    public void Load()
    {
        // A load that found nothing is tried again at the next call.
        if (!m_Prefab.Exists())
            m_Prefab = GameResourceManager.instance.Load<Box>(m_PrefabPath);
    }

    public void Play()
    {
        Load();
        if (!m_Instance.Exists() && m_Prefab.Exists())
        {
            // Offset and scale are applied only here, so changing them later does not move an
            // existing copy.
            m_Instance = (Box)m_Prefab.Owner.Copy(Owner).Placement!;
            m_Instance.Place = new(m_offsetPosition.X, m_offsetPosition.Y);
            m_Instance.Owner.LocalScale = m_offsetScale;
        }
        if (m_Instance.Exists())
            m_Instance.Owner.Active = true;
    }

    public void Stop()
    {
        if (m_Instance.Exists())
            m_Instance.Owner.Active = false;
    }

    /// <param name="delay">Seconds of game time.</param>
    public IEnumerator PlayWithDelay(float delay)
    {
        yield return Wait.Seconds(delay);
        Play();
    }
}
