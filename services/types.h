#pragma once
namespace services {

void AddServiceTypes();  // the components and data that scene files may name

}  // namespace services
