using System.Reflection;
using Engine;

// Every screen is made, found and deleted here, by its class. Making one gives a screen even when others of its class are
// open; it is missing only when the class has neither a file nor a plain template.
public sealed partial class UIManager
{
    private readonly PrefabStock m_prefabStock = new();

    // In order of creation; a class is there while it has a screen.
    private readonly Dictionary<Type, List<UIFrame>> m_uiLoadedListByType = [];

    /// <summary>The name of a class's template below <see cref="PREFAB_CONTAIN_PATH"/>.</summary>
    public static string GetPrefabPath<T>() where T : UIBase =>
        typeof(T).GetCustomAttribute<UIPrefabPath>(inherit: false)?.Name ?? typeof(T).Name;

    /// <summary>The template itself, not a copy of it.</summary>
    public T? GetPrefab<T>(string path) where T : Component => m_prefabStock.Get<T>(path);

    public void DeletePrefabStock(string path) => m_prefabStock.Delete(path);

    /// <summary>Makes a screen.</summary>
    /// <param name="prefabName">For a template that is not the class's own.</param>
    /// <param name="enable">Whether it is seen at once. The template keeps this for its next copies.</param>
    /// <param name="parent">Where it lies instead of in its layer.</param>
    public T New<T>(string? prefabName = null, bool? enable = null, SceneObject? parent = null) where T : UIBase
    {
        var name = string.IsNullOrEmpty(prefabName) ? GetPrefabPath<T>() : prefabName;
        OnOpenUi.DoEach(name);
        var template = m_prefabStock.Get<T>(PathOf(name));
        if (!template.Exists())
            return null!;

        if (enable is { } active)
            template.Owner.Active = active;
        var screen = Copy(template, parent);
        Register(screen, isPlaced: parent.Exists());
        return screen;
    }

    /// <summary>The oldest open screen of the class, else a new one.</summary>
    public T GetOrNew<T>(string? prefabName = null, bool? enable = null, SceneObject? parent = null) where T : UIBase
    {
        var loaded = GetLoadedUI<T>();
        if (!loaded.Exists())
            return New<T>(prefabName, enable, parent);

        if (Intent.IsOn && loaded.uiFrame.Exists())
            loaded.uiFrame.Want();
        return loaded;
    }

    /// <summary>The oldest screen of exactly this class, hidden or not.</summary>
    public T? GetLoadedUI<T>() where T : UIBase =>
        m_uiLoadedListByType.TryGetValue(typeof(T), out var frames) && frames[0].Exists() ? frames[0].UIBase as T : null;

    /// <inheritdoc cref="GetLoadedUI"/>
    public T? Get<T>() where T : UIBase => GetLoadedUI<T>();

    /// <summary>Whether there is one on the screen that fits.</summary>
    /// <param name="orHidden">Also one that will be shown again.</param>
    public bool IsAnyShown(Func<UIFrame, bool> fits, bool orHidden = false)
    {
        foreach (var frames in m_uiLoadedListByType.Values)
        {
            foreach (var frame in frames)
            {
                if (frame.Exists() && (orHidden || frame.IsLive) && fits(frame))
                    return true;
            }
        }
        return false;
    }

    public void GetShown(List<UIFrame> shown, Func<UIFrame, bool> fits)
    {
        foreach (var frames in m_uiLoadedListByType.Values)
        {
            foreach (var frame in frames)
            {
                if (frame.Exists() && frame.IsLive && fits(frame))
                    shown.Add(frame);
            }
        }
    }

    /// <summary>Shows the open screen of the class, or a new one.</summary>
    public T Open<T>() where T : UIBase => Opened(GetOrNew<T>());

    /// <summary>Shows a new screen, whatever is open.</summary>
    public T OnlyNewOpen<T>() where T : UIBase => Opened(New<T>());

    public T? Close<T>() where T : UIBase
    {
        var screen = GetLoadedUI<T>();
        if (screen.Exists())
            screen.Close();
        return screen;
    }

    public void CloseAll(Func<UIBase, bool> fits)
    {
        using var scope = new ListPoolScope<UIBase>(out var fitting);
        foreach (var frames in m_uiLoadedListByType.Values)
        {
            foreach (var frame in frames)
            {
                if (frame.Exists() && fits(frame.UIBase))
                    fitting.Add(frame.UIBase);
            }
        }
        fitting.ForEach(static screen => screen.Close());
    }

    public void Delete<T>() where T : UIBase
    {
        if (GetLoadedUI<T>() is var screen && screen.Exists())
            Delete(screen.uiFrame);
    }

    /// <summary>Ends a screen; its object goes at the end of the frame. Harmless on one that has ended.</summary>
    public void Delete(UIFrame? frame)
    {
        if (!frame.Exists())
            return;

        if (m_uiLoadedListByType.TryGetValue(frame.UIBase.GetType(), out var frames) && frames.Remove(frame) && frames.Count == 0)
            m_uiLoadedListByType.Remove(frame.UIBase.GetType());
        m_siblingPriority.Remove(frame.Owner);
        frame.Owner.Destroy();
    }

    /// <summary>Ends all screens but those marked <see cref="DontDestroy"/>, and those still on their way.</summary>
    public void DeleteAll()
    {
        CancelRequests();

        using var scope = new ListPoolScope<UIFrame>(out var kept);
        foreach (var frames in m_uiLoadedListByType.Values)
        {
            foreach (var frame in frames)
            {
                if (!frame.Exists())
                    continue;

                if (frame.Owner.Get<DontDestroy>().Exists())
                    kept.Add(frame);
                else
                    frame.Owner.Destroy();
            }
        }

        m_uiLoadedListByType.Clear();
        m_prefabStock.ClearAll();
        m_siblingPriority.Clear();
        foreach (var frame in kept)
            Register(frame);
    }

    /// <summary>Opens a page as a step of a direction; during a cut-scene the direction ends instead.</summary>
    public void PageOpenDirection<T>() where T : UIPageBase, new()
    {
        if (IsMovieSceneMode)
            DirectionManager.instance.Clear();
        else
            PageController.Open<T>();
    }

    private static string PathOf(string name) => $"{PREFAB_CONTAIN_PATH}/{name}";

    private static T Opened<T>(T screen) where T : UIBase
    {
        if (screen.Exists())
            screen.Open();
        return screen;
    }

    private T Copy<T>(T template, SceneObject? parent) where T : UIBase
    {
        var frame = template.Owner.Get<UIFrame>();
        if (!frame.Exists())
            frame = template.Owner.Add<UIFrame>();

        var screen = template.Owner.Copy(parent.Exists() ? parent : GetLayerTransform(frame).Owner).Get<T>()!;
        if (!screen.uiFrame.Exists())
            screen.LinkComponents();
        return screen;
    }

    /// <summary>Takes a new screen in, unless it was closed while it was being made.</summary>
    private void Register(UIBase screen, bool isPlaced)
    {
        if (screen.Owner.IsLeaving)
            return;

        if (!isPlaced)
            SetParentAndGroupping(screen.uiFrame);
        Register(screen.uiFrame);
    }

    private void Register(UIFrame frame)
    {
        if (!m_uiLoadedListByType.TryGetValue(frame.UIBase.GetType(), out var frames))
            m_uiLoadedListByType.Add(frame.UIBase.GetType(), frames = []);
        frames.Add(frame);
    }
}
