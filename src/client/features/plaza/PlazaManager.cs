using Engine;

/// <summary>A news item as the client keeps it.</summary>
public sealed class PlazaNews(PlazaNewsEntry entry)
{
    public PlazaNewsEntry m_plazaNews = entry;

    public string userNames { get; } = string.Join(',', entry.subjectChars.Select(static subject => subject.charNick));

    /// <summary>The character that is shown with it.</summary>
    public PlazaSubjectChar? Subject => m_plazaNews.subjectChars is [var first, ..] ? first : null;
}

public sealed record PlazaRumor(PlazaRumorEntry m_plazaRumor);

/// <summary>What the selected character knows of the plaza: news, yesterday's rumours and the running feasts.</summary>
public sealed partial class PlazaManager : SingletonBehaviour<PlazaManager>
{
    private readonly List<PlazaNews> m_plazaNewsList = [];
    private readonly List<PlazaRumor> m_plazaRumorEntryList = [];
    private HashSet<long> m_plazaNewsRecvRewards = [];

    /// <summary>The rumour shown last; -1 before the first.</summary>
    private int m_plazaRumorIndex = -1;

    /// <summary>The host of the plaza stands there as a model, in place of her picture.</summary>
    public bool use3DNpc;

    public XAction OnSetNewPlazaNewsListEvent { get; } = new();
    public XAction<PlazaNews> OnAddNewPlazaNewsEvent { get; } = new();
    public XAction<long> OnAddRecvPlazaNewsRewardID { get; } = new();

    public bool Use3DNpc => use3DNpc;

    public void ClearPlazaInfo()
    {
        ClearPlazaFeastOfferedList();
        m_plazaNewsList.Clear();
        m_plazaNewsRecvRewards.Clear();
        SetPlazaRumorList([]);
    }

    /// <summary>Newest first. It is always the same list.</summary>
    public IReadOnlyList<PlazaNews> GetPlazaNewsList() => m_plazaNewsList;

    public PlazaNews? GetPlazaNewsByUID(long newsUid) => m_plazaNewsList.Find(news => news.m_plazaNews.newsUid == newsUid);

    public void SetPlazaNewsList(PlazaNewsEntry[] newsList)
    {
        m_plazaNewsList.Clear();
        m_plazaNewsList.AddRange(newsList.Select(static entry => new PlazaNews(entry)));
        DeleteOverCountPlazaNews();
        OnSetNewPlazaNewsListEvent.DoEach();
    }

    public void AddPlazaNews(PlazaNewsEntry entry, bool FireAlarm)
    {
        // A whole list may have brought it while it waited for a field to load.
        var news = GetPlazaNewsByUID(entry.newsUid);
        if (news is null)
            m_plazaNewsList.Add(news = new(entry));
        DeleteOverCountPlazaNews();
        if (FireAlarm)
            AchieveManager.instance.FirePlazaNewsAlarm(news);
        OnAddNewPlazaNewsEvent.DoEach(news);
    }

    public void SetPlazaNewsRecvRewardList(long[] uids) => m_plazaNewsRecvRewards = [.. uids];

    public void AddPlazaNewsRecvRewardList(long uid)
    {
        if (m_plazaNewsRecvRewards.Add(uid))
            OnAddRecvPlazaNewsRewardID.DoEach(uid);
    }

    public bool IsRecvPlazaNewsReward(long uid) => m_plazaNewsRecvRewards.Contains(uid);

    /// <summary>Some news has a reward that has not been taken.</summary>
    public bool IsRecvPlazaNewsRewardAnything() => m_plazaNewsList.Exists(news => !IsRecvPlazaNewsReward(news.m_plazaNews.newsUid));

    /// <summary>Keeps those that have a value and are not about the other realm.</summary>
    public void SetPlazaRumorList(PlazaRumorEntry[] rumors)
    {
        m_plazaRumorIndex = -1;
        m_plazaRumorEntryList.Clear();
        m_plazaRumorEntryList.AddRange(
            from rumor in rumors
            where rumor.value > 0 && (rumor.subject.realm == E_REALM.NONE || rumor.subject.realm == SceneDataTable.SelectedRealm)
            select new PlazaRumor(rumor));
    }

    /// <summary>The next in turn, from a random start; null when there are none.</summary>
    public PlazaRumor? GetPlazaRumor()
    {
        var count = m_plazaRumorEntryList.Count;
        if (count == 0)
            return null;
        m_plazaRumorIndex = m_plazaRumorIndex < 0 ? Chance.Source.Next(count - 1) : (m_plazaRumorIndex + 1) % count;
        return m_plazaRumorEntryList[m_plazaRumorIndex];
    }

    private void DeleteOverCountPlazaNews()
    {
        m_plazaNewsList.Sort(static (left, right) =>
            (right.m_plazaNews.timestamp, right.m_plazaNews.newsUid).CompareTo((left.m_plazaNews.timestamp, left.m_plazaNews.newsUid)));
        var limit = Math.Max(CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.PlazaNewsActiveCount, int.MaxValue), 0);
        if (m_plazaNewsList.Count > limit)
            m_plazaNewsList.RemoveRange(limit, m_plazaNewsList.Count - limit);
    }
}
