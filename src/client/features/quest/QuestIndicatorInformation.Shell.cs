public partial class QuestIndicatorInformation() : TicketIndicatorInformation(IndicatorTarget.Quest, E_CONTENT_TYPE.SUB_QUEST, E_TICKET_TYPE.QUEST);
