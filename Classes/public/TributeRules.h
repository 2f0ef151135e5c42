// The tribute: two goods that the court wants, and what it pays for them. Game and server share it.
#pragma once

namespace protocol {
struct RewardItem;
struct STRUCT_NCS_CHAOGONG_INFO;
}    // namespace protocol

namespace tribute {

int offersPerDay();
protocol::RewardItem rewardFor(const protocol::STRUCT_NCS_CHAOGONG_INFO&);    // its count is 0 when a good has no row
int starsOf(const protocol::STRUCT_NCS_CHAOGONG_INFO&);                       // for their worth: up to 3, by how far he has come
bool canOffer();                                                              // he has both goods, and may

}    // namespace tribute
