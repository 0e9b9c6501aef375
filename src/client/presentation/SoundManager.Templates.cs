/*
 * Plays sounds from templates, scene objects with a source of their own that are loaded by path
 * and copied. Play and PlayImmediate both go through Place, which has Take find a free copy or
 * make one, then hangs it under the owner and sets its mixer group. m_Pool keeps the copies of
 * each path, m_PoolUsing those handed out. ReturnFinished, run each frame before the coroutines,
 * gives back what has ended; Stop gives a copy back early.
 */
using Engine;

/// <summary>Whether a sound template may be heard several times at once.</summary>
public enum SoundRepeatOption
{
    Repeat = 0,
    Once = 1,
}

// Sounds that are templates with a source of their own. Their copies are used again.
public partial class SoundManager
{
    private sealed class PoolEntry(SceneObject instance, bool isReserved)
    {
        public readonly SceneObject Instance = instance;

        /// <summary>Nobody else may have it now. One that is not to be heard twice at once is always free.</summary>
        public bool IsReserved = isReserved;
    }

    private readonly Dictionary<string, SceneObject?> m_Templates = [];
    private readonly Dictionary<string, List<PoolEntry>> m_Pool = [];
    private readonly List<(SoundSource Source, PoolEntry Entry)> m_PoolUsing = [];

    /// <summary>Plays a template from its beginning in the next pass of the frame; null when there is none.</summary>
    public SoundSource? Play(string path, SceneObject? owner, OutputType type)
    {
        var source = Place(path, owner, type);
        if (source.Exists())
            m_SimpleCoroutine.StartCoroutine(CoRestart(source.Owner));
        return source;
    }

    public SoundSource? PlayImmediate(string path, SceneObject? owner, OutputType type)
    {
        var source = Place(path, owner, type);
        if (source.Exists())
        {
            // Nothing here calls Play on the source: switching its object off and on starts it,
            // even when the copy was on already.
            source.Owner.Active = false;
            source.Owner.Active = true;
        }
        return source;
    }

    /// <param name="path">Has no effect.</param>
    public void Stop(string path, SoundSource? source)
    {
        var index = m_PoolUsing.FindIndex(used => used.Source == source);
        // A source that is not in use from the pool is only stopped.
        if (index >= 0)
            Return(index);
        else if (source.Exists())
            source.Stop();
    }

    public void EndSFWOfCreature(SceneObject? owner)
    {
        if (owner.Exists() && owner.Get<SoundSource>() is var source && source.Exists())
            source.Stop();
    }

    /// <summary>Destroys all copies, and lets go of the recordings.</summary>
    public void ClearPool()
    {
        foreach (var entry in m_Pool.Values.SelectMany(static entries => entries))
        {
            if (entry.Instance.Exists())
                entry.Instance.Destroy();
        }
        // m_Templates stays filled: Take loads a template again when the kept one no longer
        // exists.
        m_Pool.Clear();
        m_PoolUsing.Clear();
        lastPlayTimeStamp.Clear();
        GameResourceManager.instance.ClearResourcePool(GameResourceManager.PoolTypes.Audio);
    }

    private static IEnumerator<float> CoRestart(SceneObject instance)
    {
        instance.Active = false;
        yield return 0;
        // The copy may have been destroyed while the coroutine waited.
        if (instance.Exists())
            instance.Active = true;
    }

    private SoundSource? Place(string path, SceneObject? owner, OutputType type)
    {
        var source = Take(path);
        if (!source.Exists())
            return null;

        source.Owner.SetParent(owner.Exists() ? owner : Owner);
        // A copy is used again, so the group of its last use must be overwritten, if only with
        // null, as for UI or Ambient.
        source.Group = type is OutputType.SFX or OutputType.Music or OutputType.VoiceChat ? GroupOf(type) : null;
        return source;
    }

    private SoundSource? Take(string path)
    {
        var entries = m_Pool.AddIfNotContained(path);
        // Copies hang under owners from elsewhere, so some may be gone by now.
        entries.RemoveAll(static entry => !entry.Instance.Exists());
        if (entries.FindLast(static entry => !entry.IsReserved) is { } free)
        {
            // Two plays of a Repeat template in a row give two copies, as the first is reserved;
            // with Once the second play gets the first copy again and restarts it.
            free.IsReserved = CanRepeat(free.Instance);
            return Use(free);
        }

        // A failed load is kept as null, and so tried again at the next call.
        if (!m_Templates.TryGetValue(path, out var template) || !template.Exists())
            m_Templates[path] = template = GameResourceManager.instance.Load<SceneObject>(path);
        if (!template.Exists())
            return null;

        var instance = template.Copy(Owner);
        entries.Add(new(instance, CanRepeat(instance)));
        return Use(entries[^1]);
    }

    private SoundSource? Use(PoolEntry entry)
    {
        var source = entry.Instance.Get<SoundSource>();
        if (source.Exists())
            m_PoolUsing.Add((source, entry));
        return source;
    }

    /// <summary>
    /// A template without the helper counts as Once.
    /// </summary>
    private static bool CanRepeat(SceneObject instance) =>
        instance.Get<SoundPlayHelper>() is var helper && helper.Exists() && helper.SoundRepeatOption == SoundRepeatOption.Repeat;

    private void ReturnFinished()
    {
        // Backwards, because Return and RemoveAt shift the entries that follow.
        for (var i = m_PoolUsing.Count - 1; i >= 0; i--)
        {
            var source = m_PoolUsing[i].Source;
            if (!source.Exists())
                m_PoolUsing.RemoveAt(i);
            else if (source.IsLive && !source.IsPlaying)
                Return(i);
        }
    }

    private void Return(int index)
    {
        var entry = m_PoolUsing[index].Entry;
        m_PoolUsing.RemoveAt(index);
        entry.IsReserved = false;
        entry.Instance.Active = false;
    }
}
