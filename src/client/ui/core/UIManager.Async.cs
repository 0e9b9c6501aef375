using Engine;

// Screens whose templates load beside the frames. A callback gets the screen before it is put into its place, and runs
// inside the call when the template is in stock.
public sealed partial class UIManager
{
    private readonly HashSet<UIFrameRequest> m_uiRequestList = [];

    /// <summary>Makes a screen when its template has loaded.</summary>
    /// <param name="prefabName">For a template that is not the class's own.</param>
    public UIFrameRequest NewAsync<T>(string? prefabName, XAction<string, UIBase>.Func? onComplete) where T : UIBase
    {
        var name = string.IsNullOrEmpty(prefabName) ? GetPrefabPath<T>() : prefabName;
        var request = new UIFrameRequest(PathOf(name), onComplete);
        m_uiRequestList.Add(request);
        var fullName = m_prefabStock.GetUIPrefabFullName(request.Path);
        m_prefabStock.GetAsync<T>(fullName, (path, template) => NewAsyncCompleted(path, template, request));
        return request;
    }

    public UIFrameRequest NewAsync<T>(XAction<string, UIBase>.Func? onComplete = null) where T : UIBase => NewAsync<T>(null, onComplete);

    /// <summary>Calls back with the open screen of the class, the one on its way, or a new one.</summary>
    public void GetOrNewAsync<T>(XAction<string, UIBase>.Func? onComplete = null) where T : UIBase
    {
        if (GetLoadedUI<T>() is var loaded && loaded.Exists())
            onComplete?.Invoke(GetPrefabPath<T>(), GetOrNew<T>());
        else if (GetUIFrameRequestFromRequestList(PathOf(GetPrefabPath<T>())) is not { } request)
            NewAsync<T>(onComplete);
        else if (onComplete is not null)
            request.OnComplete.Add(onComplete);
    }

    public bool IsNewAsyncInProgress<T>() where T : UIBase => GetUIFrameRequestFromRequestList(PathOf(GetPrefabPath<T>())) is not null;

    public bool IsNewAsyncInProgress(UIFrameRequest request) => m_uiRequestList.Contains(request);

    public UIFrameRequest? GetUIFrameRequestFromRequestList(string path)
    {
        foreach (var request in m_uiRequestList)
        {
            if (request.Path == path)
                return request;
        }
        return null;
    }

    private void NewAsyncCompleted<T>(string path, T? template, UIFrameRequest request) where T : UIBase
    {
        m_uiRequestList.Remove(request);
        if (request.State == ResourceRequest<UIFrame>.States.Delete || !template.Exists())
            return;

        var screen = Copy(template, null);
        request.OnComplete.DoEach(path, screen);
        request.Obj = screen.uiFrame;
        Register(screen, isPlaced: false);
    }

    private void CancelRequests()
    {
        foreach (var request in m_uiRequestList)
            request.State = ResourceRequest<UIFrame>.States.Delete;
        m_uiRequestList.Clear();
    }
}
