/// <summary>The rankings as the server last told them. Nothing here expires: screens ask anew whenever a ranking is selected.</summary>
public sealed class RankInformation
{
    /// <summary>
    /// The three stores are changed in place by their OnRecv methods, which raise nothing
    /// themselves. Whoever fills one must call NotifyValueChange on its SourceValue afterwards, as
    /// PacketFlow_Rank does.
    /// </summary>
    public SourceValue<RankBoardInfo> Board { get; } = new(new());
    public SourceValue<RankDetailInfo> Detail { get; } = new(new());
    public SourceValue<TotalRankBoardInfo> Total { get; } = new(new());

    /// <summary>The boards, one for each ranking, whichever realm it was asked for.</summary>
    public sealed class RankBoardInfo
    {
        private readonly Dictionary<E_RANK_INDEX, RankBoard> m_boards = [];

        /// <summary>
        /// The key is the ranking alone, so a reply for another realm overwrites the board that was
        /// there.
        /// </summary>
        public void OnRecv(SC_RankBoard packet) => m_boards[packet.rank_index] = new RankBoard(packet);

        /// <summary>
        /// Null until a reply for this ranking has arrived, and again after Clear.
        /// </summary>
        public RankBoard? Get(E_RANK_INDEX rankIndex) => m_boards.GetValueOrDefault(rankIndex);

        public void Clear() => m_boards.Clear();
    }

    /// <summary>The character's own standing in each ranking.</summary>
    public sealed class RankDetailInfo
    {
        private readonly Dictionary<E_RANK_INDEX, RankDetail> m_details = [];

        /// <summary>
        /// Replaces the whole entry, so the claim flag is once more what the server says, even if a
        /// reward had switched it off.
        /// </summary>
        public void OnRecv(SC_RankInfo packet) => m_details[packet.rank_index] = new RankDetail(packet);

        /// <summary>The rankings that were paid have nothing more to claim.</summary>
        public void OnRecv(SC_RankReward packet)
        {
            foreach (var index in packet.rankRewardIndexes)
            {
                // The packet names reward rows, not rankings, so each is first led back to its
                // ranking: a row that belongs to WEEKLY_HONOR switches off the claim of
                // WEEKLY_HONOR. Unknown rows are skipped, as are rankings whose standing was never
                // received. Several rows of one ranking do no harm, since the flag is merely set
                // to false again.
                if (RankRewardDataTable.instance.GetByRewardIndex(index) is { } reward && RankDataTable.instance.Get(reward.RankIndex) is not null)
                    Get(reward.RankIndex)?.OnRecvReward();
            }
        }

        public RankDetail? Get(E_RANK_INDEX rankIndex) => m_details.GetValueOrDefault(rankIndex);

        public void Clear() => m_details.Clear();
    }

    /// <summary>The boards across realms and servers, one for each ranking and view.</summary>
    public sealed class TotalRankBoardInfo
    {
        private readonly Dictionary<(E_RANK_INDEX, E_RANK_TOTAL_TYPE), TotalRankBoard> m_totalBoard = [];

        /// <summary>
        /// Keyed by ranking and view together, so the REALM and INTEGRATED boards of one ranking
        /// stand side by side and only a reply for the same pair replaces one.
        /// </summary>
        public void OnRecv(SC_TotalRankBoard packet) => m_totalBoard[(packet.rankIndex, packet.totalType)] = new TotalRankBoard(packet);

        public TotalRankBoard? Get(E_RANK_INDEX rankIndex, E_RANK_TOTAL_TYPE totalType) => m_totalBoard.GetValueOrDefault((rankIndex, totalType));

        public void Clear() => m_totalBoard.Clear();
    }

    /// <summary>
    /// A snapshot taken when the packet arrives: the properties have no setters, and a newer board
    /// comes as a new object.
    /// </summary>
    public sealed class RankBoard(SC_RankBoard packet)
    {
        public E_RANK_INDEX RankIndex { get; } = packet.rank_index;
        public int TotalPageCount { get; } = packet.totalCount;

        /// <summary>When the period is settled.</summary>
        public DateTime RankExpiredTime { get; } = UtilCode.EpochToDateTime(packet.nextAdjustEpochTime);
        public DateTime RankNextReloadTime { get; } = UtilCode.EpochToDateTime(packet.nextRankEpochTime);
        public TotalRankScoreAdditional[] Scores { get; } = TotalRankScoreAdditional.Of(packet.scoreArr);
    }

    /// <summary>
    /// Fixed when the packet arrives except for CanReceiveReward, which a paid claim may turn off
    /// later.
    /// </summary>
    public sealed class RankDetail(SC_RankInfo packet)
    {
        public E_RANK_INDEX RankIndex { get; } = packet.rank_index;
        /// <summary>
        /// Holds only place, score and member; the packet brings no name or level here, so NickName
        /// stays empty and Level stays 0.
        /// </summary>
        public RankScore RankScore { get; } = new(packet.info.rankScore);

        /// <summary>The score one place better and one place worse; -1 where there is none.</summary>
        public long HighRankScore { get; } = packet.info.highRankScore;
        public long LowRankScore { get; } = packet.info.lowRankScore;
        public float RankPercent { get; } = packet.info.rankPercent;

        /// <summary>0 for none.</summary>
        public uint PrevRank { get; } = packet.info.prevRank;
        public float PrevRankPercent { get; } = packet.info.prevRankPercent;
        public long PrevScore { get; } = packet.info.prevScore;

        /// <summary>The last score that the board lists.</summary>
        public long LastScore { get; } = packet.info.lastScore;
        public E_RANK_ADJUST_STATE AdjustState { get; } = packet.info.adjustState;

        /// <summary>A settled reward waits.</summary>
        public bool CanReceiveReward { get; private set; } = packet.info.canRewardReceive;

        /// <summary>
        /// Works in one direction only. The flag becomes true again only when a new SC_RankInfo
        /// builds another RankDetail.
        /// </summary>
        public void OnRecvReward() => CanReceiveReward = false;
    }

    /// <summary>
    /// Joins the character's own place and share with three separate lists of lines, each kept in
    /// the order of the packet.
    /// </summary>
    public sealed class TotalRankBoard(SC_TotalRankBoard packet)
    {
        public E_RANK_INDEX RankIndex { get; } = packet.rankIndex;
        public E_RANK_TOTAL_TYPE TotalType { get; } = packet.totalType;
        public RankScore RankScore { get; } = new(packet.rankScore);
        public float RankPercent { get; } = packet.rankPercent;
        public TotalRankScoreAdditional[] CommonScores { get; } = TotalRankScoreAdditional.Of(packet.common);
        public TotalRankScoreAdditional[] HollinScores { get; } = TotalRankScoreAdditional.Of(packet.hollin);
        public TotalRankScoreAdditional[] TarskScores { get; } = TotalRankScoreAdditional.Of(packet.tarsk);

        /// <summary>The names of the servers.</summary>
        public Dictionary<int, string> domainNames { get; } = packet.domainNames.DistinctBy(static domain => domain.domainId)
            .ToDictionary(static domain => domain.domainId, static domain => domain.name);
    }

    /// <summary>A place and a score. Rank 0 is not ranked.</summary>
    public class RankScore(uint rank, long score, global::RankMember member)
    {
        /// <summary>
        /// The global prefix is needed because this nested class hides the packet's struct of the
        /// same name.
        /// </summary>
        public RankScore(global::RankScore wire) : this(wire.rank, wire.score, wire.member)
        {
        }

        public uint Rank { get; private set; } = rank;
        public long Score { get; } = score;
        /// <summary>
        /// Can be set only while a derived object is being built; TotalRankScoreAdditional fills it
        /// from the line, and a plain RankScore leaves it at 0.
        /// </summary>
        public int Level { get; protected init; }
        public string NickName { get; protected init; } = "";
        /// <summary>
        /// Copies the three numbers into a record, so two members compare equal by value and not by
        /// reference.
        /// </summary>
        public RankMember Member { get; } = new(member.userNo, member.charSe, member.characterIndex);

        /// <summary>
        /// Changes the place only; the score stays as received.
        /// </summary>
        public void SetRanking(uint rank) => Rank = rank;
    }

    /// <summary>A line of a board.</summary>
    public sealed class TotalRankScoreAdditional : RankScore
    {
        /// <summary>
        /// The base constructor takes place, score and member; the body adds what only a line of a
        /// board carries.
        /// </summary>
        public TotalRankScoreAdditional(global::TotalRankScoreAdditional wire) : base(wire.rank, wire.score, wire.member)
        {
            (Level, NickName, GuildName) = (wire.level, wire.userNick, wire.guildName);
            (DomainId, Atk, Def) = (wire.domainId, wire.atk, wire.def);
        }

        /// <summary>The character's server.</summary>
        public int DomainId { get; }
        public int Atk { get; }
        public int Def { get; }

        /// <summary>Empty without a guild.</summary>
        public string GuildName { get; }

        /// <summary>
        /// Gives one entry for each line in the same order, and an empty array for an empty board.
        /// </summary>
        internal static TotalRankScoreAdditional[] Of(global::TotalRankScoreAdditional[] lines) =>
            System.Array.ConvertAll(lines, static line => new TotalRankScoreAdditional(line));
    }

    public sealed record RankMember(long UserNumber, long CharacterNumber, uint CharacterIndex);
}
