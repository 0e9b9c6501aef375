using System.Numerics;
using Engine;
using EffectListener = XAction<string, Effect?, EffectCreateParam>.Func;

public sealed partial class EffectManager
{
    private const float HousekeepingSeconds = 0.3f;
    private const float m_poolingDuration = 86400;

    private sealed class InstancePoolElements(Effect instance)
    {
        public readonly Effect EffectInstance = instance;
        public float LastAccessTime;
        public bool Using;
    }

    /// <summary>An effect that is out and returns by itself.</summary>
    private readonly record struct UsingInstancePoolElements(
        string EffectName, Effect EffectInstance, float ExpiredTime, LivingObject? Owner, bool ActiveInPool);

    /// <summary>A stopped effect whose last particles are still seen.</summary>
    private readonly record struct FadingEffect(EffectObjectRequest Request, LivingObject? Owner, float EndTime, bool IsGivenUp);

    private readonly List<FadingEffect> m_fading = [];

    /// <summary>Handles that nobody refers to any more: every runner's dust takes one.</summary>
    private readonly Stack<EffectObjectRequest> m_idleRequests = [];

    /// <summary>Also names without a template, so that they are looked up once.</summary>
    private readonly Dictionary<string, Effect?> m_PrefabPool = [];
    private readonly List<UsingInstancePoolElements> m_UsingList = [];

    /// <summary>Every instance that was made, in use or idle. Missing between scenes: nothing is made then.</summary>
    private Dictionary<string, List<InstancePoolElements>>? m_Pool;

    public void InitPool()
    {
        m_Pool = [];
        m_UsingList.Clear();
    }

    public void ClearPool()
    {
        StopAllDelayCreations();
        m_UsingList.Clear();
        foreach (var element in m_Pool?.Values.SelectMany(static list => list) ?? [])
        {
            if (element.EffectInstance.Exists())
                element.EffectInstance.Owner.Destroy();
        }
        m_Pool = null;
        m_colorArrayPool.Clear();
        m_vector2ArrayPool.Clear();
        ClearPrefabPool();
    }

    public void ClearPrefabPool() => m_PrefabPool.Clear();

    /// <summary>Takes back all effects that play once.</summary>
    public void ClearUsingList()
    {
        while (m_UsingList.Count > 0)
            TakeBack(m_UsingList.Count - 1);
    }

    public Effect? GetPrefabFromPool(string effectName)
    {
        if (IsCached(effectName, out var template))
            return template;

        var row = FindRow(effectName);
        return m_PrefabPool[effectName] = row is null ? null : GameResourceManager.instance.Load<Effect>(row.AssetPath);
    }

    /// <summary>The listener is not called when the scene was cleared while the template loaded.</summary>
    public void GetPrefabFromPoolAsync(EffectCreateParam param, EffectListener? listener = null)
    {
        var name = param.EffectName;
        if (IsCached(name, out var template))
            listener?.Invoke(name, template, param);
        else if (FindRow(name) is { } row)
            LoadPrefab(row, param, listener);
        else
            listener?.Invoke(name, m_PrefabPool[name] = null, param);
    }

    /// <summary>Lets an effect fade out and then takes it back. One that does not exist yet never will.</summary>
    public void StopEmittingAndRemove(EffectObjectRequest? request, LivingObject? owner) => StopEmittingAndRemove(request, owner, isGivenUp: false);

    /// <summary>Ends all of them and empties the list. The caller keeps no handle: they are used again.</summary>
    public void StopEmittingAndRemove(List<EffectObjectRequest> requests, LivingObject? owner)
    {
        foreach (var request in requests)
            StopEmittingAndRemove(request, owner, isGivenUp: true);
        requests.Clear();
    }

    /// <summary>Takes an effect back at once.</summary>
    public void RemoveUsing(EffectObjectRequest? request, LivingObject? owner)
    {
        if (request is null)
            return;

        request.State = EffectObjectRequest.States.Delete;
        if (StillHolds(request))
            RemoveUsing(request.Path, request.Obj, owner, activeInPool: false);
    }

    public void RemoveUsing(string effectName, Effect? effect, LivingObject? owner, bool activeInPool = false)
    {
        for (var i = 0; i < m_UsingList.Count; i++)
        {
            if (!ReferenceEquals(m_UsingList[i].EffectInstance, effect))
                continue;

            m_UsingList.RemoveAt(i);
            break;
        }
        ReturnToPool(effectName, effect, owner, activeInPool);
    }

    /// <returns>The seconds until nothing of the effect is left.</returns>
    public float DisableEmission(Effect? effect) => effect.Exists() ? effect.StopEmitting() : 0;

    /// <summary>Lets the oldest running effect of this name end in so many seconds, whichever instance is given.</summary>
    public void ForceUsingTime(string effectName, Effect? effect, float time)
    {
        for (var i = 0; i < m_UsingList.Count; i++)
        {
            if (m_UsingList[i].EffectName != effectName)
                continue;

            m_UsingList[i] = m_UsingList[i] with { ExpiredTime = Clock.Time + time };
            return;
        }
    }

    /// <summary>Takes back an effect that would not end by itself, after so many seconds.</summary>
    public void AddDestoryTime(string effectName, Effect effect, float destroyTime, LivingObject? owner) =>
        m_UsingList.Add(new(effectName, effect, Clock.Time + destroyTime, owner, ActiveInPool: false));

    /// <summary>Once an instance has returned to the pool it may be playing for somebody else.</summary>
    private static bool StillHolds(EffectObjectRequest request) => request.Obj.Exists() && request.Obj.HeldBy == request;

    private void StopEmittingAndRemove(EffectObjectRequest? request, LivingObject? owner, bool isGivenUp)
    {
        if (request is null || request.State == EffectObjectRequest.States.Delete)
            return;

        request.State = EffectObjectRequest.States.Delete;
        if (StillHolds(request))
            m_fading.Add(new(request, owner, Clock.Time + DisableEmission(request.Obj), isGivenUp));
        else if (isGivenUp && request.IsSettled)
            KeepForReuse(request);
    }

    private void RemoveFaded()
    {
        for (var i = m_fading.Count - 1; i >= 0; i--)
        {
            var effect = m_fading[i];
            if (Clock.Time < effect.EndTime)
                continue;

            m_fading.RemoveAt(i);
            RemoveUsing(effect.Request, effect.Owner);
            if (effect.IsGivenUp)
                KeepForReuse(effect.Request);
        }
    }

    /// <summary>An idle handle holds no effect: that would stay in memory after its map is gone.</summary>
    private void KeepForReuse(EffectObjectRequest request)
    {
        request.Obj = null;
        m_idleRequests.Push(request);
    }

    private EffectObjectRequest RentRequest(string effectName)
    {
        if (!m_idleRequests.TryPop(out var request))
            return new(effectName);

        request.Reset(effectName);
        return request;
    }

    private static EffectData? FindRow(string effectName)
    {
        var row = EffectDataTable.instance.GetByName(effectName);
        if (row is null && effectName.Length > 0)
            MissingContent.Warn($"effect {effectName}");
        return row;
    }

    /// <summary>A template that was unloaded meanwhile does not count.</summary>
    private bool IsCached(string effectName, out Effect? template) =>
        m_PrefabPool.TryGetValue(effectName, out template) && (template.Exists() || ReferenceEquals(template, null));

    private void LoadPrefab(EffectData row, EffectCreateParam param, EffectListener? listener) =>
        GameResourceManager.instance.LoadAsync<Effect>(row.AssetPath, param.Priority, (_, asset) =>
        {
            if (!IsCached(row.Name, out var template))
                m_PrefabPool[row.Name] = template = asset as Effect;
            if (m_Pool is not null)
                listener?.Invoke(row.Name, template, param);
        });

    private InstancePoolElements? FindIdle(string effectName)
    {
        if (!m_Pool!.TryGetValue(effectName, out var elements))
            return null;

        foreach (var element in elements)
        {
            if (!element.Using && element.EffectInstance.Exists())
                return element;
        }
        return null;
    }

    private void Use(InstancePoolElements element, in EffectCreateParam param)
    {
        var effect = element.EffectInstance;
        element.Using = true;
        effect.Owner.Active = true;
        effect.Play(param.Owner, param.DestroyTime);
        if (effect.m_type != EffectType.Once)
            return;

        var seconds = param.DestroyTime != 0 ? param.DestroyTime : effect.m_length;
        m_UsingList.Add(new(param.EffectName, effect, Clock.Time + seconds, param.Owner, param.ActiveInPool));
    }

    private void ReturnToPool(string effectName, Effect? effect, LivingObject? owner, bool activeInPool)
    {
        if (effect.Exists())
        {
            effect.HeldBy = null;
            effect.Owner.Active = activeInPool;
            effect.Owner.SetParent(Owner);
            effect.Owner.LocalPosition = Vector3.Zero;
            effect.StopEmitting();
            if (owner.Exists())
                owner.Controllers.EffectController.RemoveIfMine(effect);
        }
        if (m_Pool is null || !m_Pool.TryGetValue(effectName, out var elements))
            return;

        foreach (var element in elements)
        {
            if (ReferenceEquals(element.EffectInstance, effect))
                (element.LastAccessTime, element.Using) = (Clock.Time, false);
        }
    }

    private void TakeBack(int index)
    {
        var record = m_UsingList[index];
        m_UsingList.RemoveAt(index);
        ReturnToPool(record.EffectName, record.EffectInstance, record.Owner, record.ActiveInPool);
    }

    private void KeepHouse()
    {
        if (!IsLive)
            return;

        UpdatePool();
        UpdateUsingList();
    }

    private void UpdatePool()
    {
        if (m_Pool is null)
            return;

        foreach (var (name, elements) in m_Pool)
        {
            foreach (var element in elements)
            {
                if (!element.Using && Clock.Time - element.LastAccessTime > m_poolingDuration && element.EffectInstance.Exists())
                    element.EffectInstance.Owner.DestroyNow();
            }
            elements.RemoveAll(static element => !element.EffectInstance.Exists());
            if (elements.Count == 0)
                m_Pool.Remove(name);
        }
    }

    private void UpdateUsingList()
    {
        for (var i = m_UsingList.Count - 1; i >= 0; i--)
        {
            var effect = m_UsingList[i].EffectInstance;
            if (!effect.Exists() || Clock.Time >= m_UsingList[i].ExpiredTime || !effect.Owner.Root.Active)
                TakeBack(i);
        }
    }
}
