/*
 * Keeps a list of candidates for each character and answers the client's requests to read, extend
 * and clear it. Entries hold numbers, and the characters behind them are looked up when the list
 * is read, which is also when entries without a character are dropped. New entries go to the end,
 * so the first is the oldest.
 */
namespace Server;

internal sealed class CandidateList : List<PartyCandidate>;

/// <summary>The characters that a character wants to play with again.</summary>
internal sealed class Candidates : Feature
{
    protected override void Register()
    {
        On<CS_PartyCandidatesList>(List);
        On<CS_PartyCandidatesAdd>((player, request) => player.Send(new SC_PartyCandidatesAdd { result = Add(player.Character, request.targetCharNo) }));
        // RemoveAll returns how many entries went, so 0 means that the character was not on the
        // list.
        On<CS_PartyCandidatesRemove>((player, request) => player.Send(new SC_PartyCandidatesRemove
        {
            result = player.Character.State<CandidateList>().RemoveAll(candidate => candidate.charNo == request.targetCharNo) > 0
                ? E_RESULT.SUCCESSED
                : E_RESULT.FAILED_PARTY_CANDIDATE_REMOVE_NOT_FOUND,
        }));
        On<CS_PartyCandidatesRemoveAll>((player, _) =>
        {
            player.Character.State<CandidateList>().Clear();
            player.Send(new SC_PartyCandidatesRemoveAll { result = E_RESULT.SUCCESSED });
        });
    }

    private void List(Player player, CS_PartyCandidatesList request)
    {
        var candidates = player.Character.State<CandidateList>();
        // OfType drops the nulls of characters that are no longer found.
        var characters = candidates.Select(candidate => World.Accounts.FindCharacter(candidate.charNo)).OfType<Character>().ToList();
        // Keeps the stored list in step with the characters found, so the messages below speak of
        // the same ones.
        candidates.RemoveAll(candidate => !characters.Exists(character => character.Number == candidate.charNo));
        // Tested after the clean-up, so a list of nothing but vanished characters is refused as
        // empty.
        if (candidates.Count == 0)
        {
            player.Refuse<SC_PartyCandidatesList>(E_RESULT.FAILED_PARTY_CANDIDATE_LIST_EMPTY);
            return;
        }

        var summaries = World.Get<Summaries>();
        player.Send(new SC_PartyCandidatesList { result = E_RESULT.SUCCESSED, candidates = [.. candidates] });
        player.Send(new SC_PartyCandidatesListSummary { summaries = [.. characters.Select(summaries.Of)] });
        // Only those who have a player at present are in this last message.
        player.Send(new SC_PartyCandidatesListLive { summaries = [.. characters.Where(character => World.PlayerOf(character) is not null).Select(summaries.LiveOf)] });
    }

    /// <summary>The oldest makes room in a full list.</summary>
    private E_RESULT Add(Character owner, long number)
    {
        var candidates = owner.State<CandidateList>();
        // The target must exist, be of the same realm and belong to another account.
        if (World.Accounts.FindCharacter(number) is not { } target || target.Realm != owner.Realm || target.Account == owner.Account)
            return E_RESULT.FAILED_PARTY_CANDIDATE_ADD_INVALID_TARGET;
        if (candidates.Exists(candidate => candidate.charNo == number))
            return E_RESULT.FAILED_PARTY_CANDIDATE_ADD_ALREADY_EXIST;

        // The checks come first, so a refused request pushes nobody out. With a limit of 20, the
        // 21st entry is added and then the one at index 0 goes.
        candidates.Add(new() { userNo = target.User.Number, charNo = number, registerTime = Clock.Epoch });
        if (candidates.Count > Tables.Config(Keys.PartyCandidatesMaxCount).IntValue)
            candidates.RemoveAt(0);
        return E_RESULT.SUCCESSED;
    }
}
